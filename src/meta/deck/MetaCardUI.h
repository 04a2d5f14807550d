#pragma once
#include "core/pool/PooledBehaviour.h"
#include "meta/cards/MetaInventory.h"

class Button;
class CanvasGroup;
class GameStats;
class Image;
class Label;
class Panel;
class StarsUI;
class Texts;

// An idea that the player has, as a card: the same one in all places. It follows what it shows.
class MetaCardUI : public PooledBehaviour {
public:
    using Card = MetaInventory::Card;

    Panel* _ground = nullptr;
    Image *_preview = nullptr, *_typeIcon = nullptr;
    Label *_level = nullptr, *_powerLabel = nullptr;
    StarsUI* _stars = nullptr;        // like its kind, it means nothing yet to who has no other idea
    Object* _assignedPanel = nullptr; // it works in the park
    Object* _arrow = nullptr;         // the next level can be paid
    Object* _redMarker = nullptr;     // a star can be had
    Object* _takeOut = nullptr;       // says that a tap takes it out of its place
    ::Button* _button = nullptr;
    CanvasGroup* _group = nullptr; // of all that is on it, which turns pale where it can't be used

    void Init(const Card& card, std::function<void(const Card&)> clickCallback = {});
    void UpdateStats() const;
    void ShowStars(int stars) const; // as if it had so many, from 0
    const Card& ShownCard() const { return _card; }
    void SwitchInteractableTo(bool isInteractable) const;
    ::Button& Button() const { return *_button; }

    void OnReturnToPool() override;

private:
    void ShowSigns() const;

    friend Container;
    struct Needs {
        const MetaConfig& metaConfig;
        const MetaInventory& metaInventory;
        const GameStats& gameStats;
        Texts& texts;
    };
    Given<Needs> _needs;
    Card _card;
    Subscriptions _lifeTimeDisposables;
};
BOOST_DESCRIBE_STRUCT(MetaCardUI, (PooledBehaviour),
                      (_ground, _preview, _typeIcon, _level, _powerLabel, _stars, _assignedPanel, _arrow, _redMarker,
                       _takeOut, _button, _group))
