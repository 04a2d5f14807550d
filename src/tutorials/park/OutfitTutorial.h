#pragma once
#include "tutorials/QueuedTutorial.h"

class Button;
class GameScreen;
class IMovablePointOwner;
class MInventory;
class MUI;
class Object;
class PrefsManager;
class Rect;
class UIOutfitsButton;
class UIOutfitsItemCard;
class UIOutfitsPopup;

// Leads through the outfits window, a step at a time: only what the arrow points at can be used.
class OutfitTutorial : public QueuedTutorial {
public:
    OutfitTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui, MInventory& inventory,
                   PrefsManager& prefs);

protected:
    void EndWithWindow();                                  // the event
    void LeadToWindow(std::function<void()> onWindowOpen); // and `onWindowOpen` before that stands still
    void LeadToCard(const UIOutfitsItemCard& card, const Button& popupButton, std::function<void()> onPopupOpen);
    void PointAt(const Rect& target, IMovablePointOwner& owner);
    void HideArrow();
    void UnlockWindow();

    GameScreen& _gameScreen;
    UIOutfitsPopup& _uiOutfitsPopup;
    MInventory& _mInventory;
    PrefsManager& _prefs;

private:
    UIOutfitsButton& _button;
};
