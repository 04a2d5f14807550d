#pragma once
#include "core/pool/PooledBehaviour.h"
#include "meta/cards/MetaInventory.h"

class Button;
class GameStats;
class Image;
class Label;
class Panel;
class StarsUI;
class Texts;

// An idea that the player has, as a card: the same one in all places. It follows what it shows.
class MetaCardUI : public PooledBehaviour {
public:
    using Super = PooledBehaviour;
    using Card = MetaInventory::Card;

    Ref<Panel> _ground;
    Ref<Image> _preview, _typeIcon;
    Ref<Label> _level, _powerLabel;
    Ref<StarsUI> _stars;
    Ref<Object> _assignedPanel; // it works in the park
    Ref<Object> _arrow;         // the next level can be paid: comes before the sign for work, as there is one at a time
    Ref<Object> _redMarker;     // a star can be had
    Ref<::Button> _button;

    void Init(const Card& card, std::function<void(const Card&)> clickCallback = {});
    void UpdateStats() const;
    const Card& ShownCard() const { return _card; }
    void SwitchInteractableTo(bool isInteractable) const;
    ::Button& Button() const { return *_button; }

    void OnReturnToPool() override;

private:
    void ShowSigns() const;

    friend Container;
    struct Needs {
        const MetaConfig& metaConfig;
        const GameStats& gameStats;
        Texts& texts;
    };
    Given<Needs> _needs;
    Card _card;
    Subscriptions _lifeTimeDisposables;
};
BOOST_DESCRIBE_STRUCT(MetaCardUI, (PooledBehaviour),
                      (_ground, _preview, _typeIcon, _level, _powerLabel, _stars, _assignedPanel, _arrow, _redMarker,
                       _button))
