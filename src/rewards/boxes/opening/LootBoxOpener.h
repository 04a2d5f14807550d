#pragma once
#include <functional>
#include <vector>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"
#include "rewards/boxes/Loot.h"
#include "rewards/boxes/LootBoxInventory.h"

class BaseUI;
class DefiniteLootBoxHelper;
class EconomyEvents;
class LootBoxScreen;
class LootStage;
class Scene;
struct RewardEvents;

// What happens to boxes in any scene, as RewardEvents::Of<LootBoxEvents>() tells.
struct LootBoxEvents {
    Signal<> LootBoxOpening; // in one write with what comes out
    Signal<> BigBoxOpened;
};

struct LootBoxOpenerData { // of a box that has just been opened
    LootBoxType Type = LootBoxType::small;
    bool IsIAP = false;
    std::vector<SpecificLootData> Loot; // whoever swaps a thing takes the old one back
};

// Opens boxes, one after the other. Killed at any moment, the player has the box or what was in it.
class LootBoxOpener {
public:
    static constexpr bool IsPerScene = true;

    std::function<void(LootBoxOpenerData&)> OnLootBoxOpened; // may swap what came out, in the same write
    Reactive<bool> IsBusy{false};                            // a box is being opened
    Signal<> OpeningEnded;                                   // the last one is done, and the screen closed

    // One that is kept by the inventory until it opens: as soon as the screen is free for it, if the opener is.
    void OpenInTurn(const LootBoxDataToOpen& box, std::function<void()> onOpened = {});

    void OpenAllInventory(); // also what comes meanwhile
    void AddBoxesToQueue(int amount);
    int LeftAmount() const { return _leftAmount; }
    bool IsFree() const; // none is being opened or about to be

    const LootBoxDataToOpen& LastBox() const { return _lastBox; }
    void TakeBackLoot(); // exactly what that gave

private:
    static constexpr int All = -1;
    LootBoxScreen& Screen() const;
    void TakeLoot(const LootBoxDataToOpen& box);
    void OpenLootBoxScreen(const LootBoxDataToOpen& box, std::function<void()> onLootBoxOpened);
    void OpenLeftInTurn();
    void TryOpenLeft(); // the next one of the run; after the last one the screen closes
    void OnInterrupted();
    void Report(const LootBoxDataToOpen& box) const;

    friend Container;
    struct Needs {
        Scene& scene;
        BaseUI& baseUI;
        LootStage& lootStage;
        LootBoxInventory& lootBoxInventory;
        const DefiniteLootBoxHelper& definiteLootBoxHelper;
        PrefsManager& prefsManager;
        EconomyEvents& economyEvents;
        const RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    LootBoxDataToOpen _lastBox;
    std::vector<SpecificLootData> _loot; // out of it
    int _leftAmount = 0;                 // still to be opened in this run
    bool _isAwaited = false;             // its first one waits for the screen
    Subscriptions _screenSubscriptions;
};
