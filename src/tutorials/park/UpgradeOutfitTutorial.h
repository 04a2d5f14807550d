#pragma once
#include "tutorials/park/OutfitTutorial.h"

class LootBoxInventory;
class LootBoxScreen;
class MInventory;
class MUI;
class PrefsManager;
class PuttingOnOutfitTutorial;

// What spare pieces are for: one of them makes another better.
class UpgradeOutfitTutorial : public OutfitTutorial {
public:
    using Super = OutfitTutorial;
    using OutfitTutorial::OutfitTutorial;
    void Construct();
    static constexpr auto Inject = &UpgradeOutfitTutorial::Construct;

    Signal<> OutfitUpgraded;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void ForceEnd() const;
    bool HasCardToSalvage() const;
    void StartTutorial() override;
    void Begin(); // in its own event or in that of the first outfit
    void ShowCard();
    void OnCardPopupOpened();
    void ShowSpareCard();

    friend Container;
    struct Needs {
        MInventory& mInventory;
        PrefsManager& prefsManager;
        MUI& mUI;
        const LootBoxInventory& lootBoxInventory;
        PuttingOnOutfitTutorial& puttingOnOutfitTutorial;
    };
    Given<Needs> _needs;
    Ref<LootBoxScreen> _lootBoxScreen;
};
