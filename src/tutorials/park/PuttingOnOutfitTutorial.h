#pragma once
#include "outfits/items/OutfitBodyPart.h"
#include "tutorials/park/OutfitTutorial.h"

class LootBoxScreen;
class OutfitItem;
class OutfitsConfig;
class STutorial;
class Texts;

// The first outfit: a box has brought something for the head and something for the body, and the player puts both on.
class PuttingOnOutfitTutorial : public OutfitTutorial {
public:
    PuttingOnOutfitTutorial(STutorial& mainTutorial, QueuedEventsController& queue, MUI& ui, MInventory& inventory,
                            PrefsManager& prefs, const OutfitsConfig& config, Texts& texts);

    Signal<> WindowOpened, OutfitPutOn;
    Signal<> Finished; // both are worn; the window is still open

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void ForceEnd() const;
    bool HasItemFor(OutfitBodyPart part) const;
    void StartTutorial() override;
    void ShowCard(OutfitBodyPart part);
    void OnPopupOpened(const std::shared_ptr<OutfitItem>& item);
    void OnItemWorn(OutfitBodyPart part);
    void LeadToBodyPage();
    void Finish();
    void TellProfit() const;

    STutorial& _sTutorial;
    LootBoxScreen& _lootBoxScreen;
    const OutfitsConfig& _config;
    Subscriptions _choice; // to wear the shown piece, or not
};
