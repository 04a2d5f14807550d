#pragma once
#include "outfits/items/OutfitBodyPart.h"
#include "tutorials/park/OutfitTutorial.h"

class LootBoxScreen;
class MInventory;
class MUI;
class OutfitItem;
class OutfitsConfig;
class PrefsManager;
class STutorial;
class Texts;

// The first outfit: a box has brought something for the head and something for the body, and the player puts both on.
class PuttingOnOutfitTutorial : public OutfitTutorial {
public:
    using Super = OutfitTutorial;
    using OutfitTutorial::OutfitTutorial;
    void Construct();
    static constexpr auto Inject = &PuttingOnOutfitTutorial::Construct;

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

    friend Container;
    struct Needs {
        MInventory& mInventory;
        PrefsManager& prefsManager;
        Texts& texts;
        STutorial& sTutorial;
        MUI& mUI;
        const OutfitsConfig& outfitsConfig;
    };
    Given<Needs> _needs;
    Ref<LootBoxScreen> _lootBoxScreen;
};
