#pragma once
#include "ui/elements/ITipOwner.h"
#include "ui/elements/MarkableButton.h"

class FootButton;
class GameStats;
class LockableButton;
class MInventory;
class MUI;
class OutfitSetRewards;
class Texts;
struct LevelStats;

// Opens the outfits, once the first park has enough stars for boxes. The marker says that something new lies there.
class UIOutfitsButton : public MarkableButton, public ITipOwner {
public:
    Ref<FootButton> _view;
    Ref<::LockableButton> _lockableButton;
    bool _alwaysUnlocked = false;

    ::LockableButton& LockableButton() const { return *_lockableButton; }
    bool IsUnlocked(int starLevel) const; // that many star levels reached
    bool HasUnViewedElement() const;
    bool HasUncollectedSetReward() const;

    const Rect& SpawnPoint() const override;
    std::string Label() const override; // what unlocks it

private:
    void Subscribe() override;
    void Unsubscribe() override { _openedDisposable.Clear(); }
    void Unlock();
    void UpdateMarker();
    void OnClick();

    friend Container;
    struct Needs {
        MUI& mUI;
        const MInventory& mInventory;
        const OutfitSetRewards& outfitSetRewards;
        const LevelStats& levelStats;
        const GameStats& gameStats;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsButton, (MarkableButton), (_view, _lockableButton, _alwaysUnlocked))
