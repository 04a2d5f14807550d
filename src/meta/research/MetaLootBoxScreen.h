#pragma once
#include "meta/cards/MetaInventory.h"
#include "ui/base/Window.h"

class BaseUI;
class Button;
class Label;
class MetaLootUICard;
class ResearchButtons;
class Texts;

// Shows the ideas that were found, one after the other. The whole screen is the button; at the end there is one offer
// to find another.
class MetaLootBoxScreen : public Window {
public:
    using Super = Window;
    Ref<Button> _actionButton;
    Ref<Label> _actionLabel;
    Ref<MetaLootUICard> _lootUI;
    Ref<ResearchButtons> _buttonsParent;

    Signal<> CanExitNow; // the last one has told all

    void OpenByFade(std::vector<MetaInventory::Card> found, bool showNextButtons);
    void OfferNothing() { _showNextButtons = false; } // this time: a lesson goes on
    bool CanExit() const { return !_clickLocked && _animationEnded && !HasNextLoot(); }

    std::optional<QueuedEventType> QueuedAs() const override { return {{"MetaLootBoxScreen", 30}}; }
    WindowType _windowType() const override { return {"MetaLootBoxScreen"}; }

private:
    void SubscribeEvents() override;
    void OnClosed() override;
    void ShowNextLoot();
    void HandleClick();
    void Play(const Tween& animation, bool tellsAll);
    void OnAnimationEnded();
    bool HasNextLoot() const { return _currentLootIndex + 1 < _found.size(); }

    friend Container;
    struct Needs {
        BaseUI& baseUI;
    };
    Given<Needs> _needs;
    std::vector<MetaInventory::Card> _found;
    std::size_t _currentLootIndex = 0;
    bool _showNextButtons = false;
    bool _clickLocked = false;    // something moves
    bool _animationEnded = false; // the card that shows has told all
};
BOOST_DESCRIBE_STRUCT(MetaLootBoxScreen, (), (_actionButton, _actionLabel, _lootUI, _buttonsParent))
