#pragma once
#include "tutorials/QueuedTutorial.h"

class Button;
class GameScreen;
class MInventory;
class MUI;
class Object;
class PrefsManager;
class Rect;
class Texts;
class UIOutfitsButton;
class UIOutfitsItemCard;
class UIOutfitsPopup;

// Leads through the outfits window, a step at a time: only what the arrow points at can be used, and the way out.
class OutfitTutorial : public QueuedTutorial {
public:
    OutfitTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui, MInventory& inventory,
                   PrefsManager& prefs, Texts& texts);

protected:
    void EndWithWindow();                                                   // the event
    void LeadToWindow(const char* why, std::function<void()> onWindowOpen); // a term; the latter before it stands still
    void LeadToCard(const UIOutfitsItemCard& card, const Button& popupButton, std::function<void()> onPopupOpen);
    void PointAt(const Rect& target); // in the window
    void HideArrow();
    void UnlockWindow();

    GameScreen& _gameScreen;
    UIOutfitsPopup& _uiOutfitsPopup;
    MInventory& _mInventory;
    PrefsManager& _prefs;
    Texts& _texts;

private:
    UIOutfitsButton& _button;
};
