#pragma once
#include "tutorials/QueuedTutorial.h"

class Button;
class GameScreen;
class MUI;
struct LevelStats;
class Rect;
class Texts;
class UIOutfitsButton;
class UIOutfitsItemCard;
class UIOutfitsPopup;

// Leads through the outfits window, a step at a time: only what the arrow points at can be used.
class OutfitTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &OutfitTutorial::Construct;

protected:
    bool CanBegin() const;                                                  // the outfits are open to the player
    void BeginWithWindow();                                                 // and ends with it
    void LeadToWindow(const char* why, std::function<void()> onWindowOpen); // a term; the latter before it stands still
    void LeadToCard(const UIOutfitsItemCard& card, const Button& popupButton, std::function<void()> onPopupOpen);
    void PointAt(const Rect& target); // in the window
    void HideArrow();
    void UnlockWindow();

    Ref<GameScreen> _gameScreen;
    Ref<UIOutfitsPopup> _uiOutfitsPopup;

private:
    friend Container;
    struct Needs {
        MUI& mUI;
        Texts& texts;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
    Ref<UIOutfitsButton> _button;
};
