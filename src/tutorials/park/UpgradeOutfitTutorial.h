#pragma once
#include "tutorials/park/OutfitTutorial.h"

class LootBoxInventory;
class LootBoxScreen;
class PuttingOnOutfitTutorial;

// What spare pieces are for: one of them makes another better.
class UpgradeOutfitTutorial : public OutfitTutorial {
public:
    UpgradeOutfitTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui, MInventory& inventory,
                          PrefsManager& prefs, const LootBoxInventory& boxes,
                          PuttingOnOutfitTutorial& firstOutfitTutorial, Texts& texts);

    Signal<> OutfitUpgraded;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void ForceEnd() const;
    bool HasCardToSalvage() const;
    void StartTutorial() override;
    void Begin(); // in its own event or in that of the first outfit
    void ShowCard();
    void LetLeave();
    void OnCardPopupOpened();
    void ShowSpareCard();
    void LeadToSpare(UIOutfitsItemCard& spare);
    void OnSpareChosen();

    const LootBoxInventory& _boxes;
    LootBoxScreen& _lootBoxScreen;
    PuttingOnOutfitTutorial& _firstOutfitTutorial;
};
