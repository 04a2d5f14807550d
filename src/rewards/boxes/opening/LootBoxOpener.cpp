/*
 * Runs the opening of boxes as a chain of callbacks. OpenInTurn or OpenLeftInTurn waits for the
 * stage, OpenLootBoxScreen gives the loot and shows it, and when the screen reports LootBoxOpened,
 * TryOpenLeft takes the next box from the inventory or closes the screen. _leftAmount says how far
 * the run goes, and OpeningEnded is raised once it is over, also when it was cut short.
 */
#include "rewards/boxes/opening/LootBoxOpener.h"

#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/EconomyEvents.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "rewards/RewardEvents.h"
#include "rewards/boxes/DefiniteLootBoxHelper.h"
#include "rewards/boxes/LootBoxData.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/boxes/opening/LootStage.h"
#include "saves/PrefsManager.h"
#include "ui/base/BaseUI.h"

static const ServiceKind<LootBoxOpener> lootBoxOpenerKind;

LootBoxScreen& LootBoxOpener::Screen() const { return _needs->baseUI.GetWindow<LootBoxScreen>(); }
bool LootBoxOpener::IsFree() const { return _leftAmount == 0 && !_isAwaited && !Screen().IsOpened.Get(); }

// Gives the things before the screen shows them. The caller holds a batch, so that forgetting the
// kept box and receiving its loot are saved together. _loot is set after OnLootBoxOpened, so the
// screen, Report and TakeBackLoot see what was swapped in.
void LootBoxOpener::TakeLoot(const LootBoxDataToOpen& box) {
    _needs->lootBoxInventory.ForgetKept(box);
    _needs->rewardEvents.Of<LootBoxEvents>().LootBoxOpening.Raise();
    const LootBoxType type = box.LootBoxData->_lootBoxType;
    const DefiniteLootBoxData* chosen =
        _needs->definiteLootBoxHelper.GetDefiniteBox(type, box.LootBoxSource, box.IsIAP);
    Container& scene = _needs->scene.container;
    LootBoxOpenerData opened{type, box.IsIAP,
                             chosen ? chosen->GetDefiniteLoot(scene) : box.LootBoxData->GetDefiniteLoot(scene)};
    if (OnLootBoxOpened) OnLootBoxOpened(opened);
    _lastBox = box;
    _loot = std::move(opened.Loot);
}

void LootBoxOpener::Report(const LootBoxDataToOpen& box) const {
    const std::string& name = box.LootBoxData->_name;
    _needs->economyEvents.OnLootBoxInteraction("open",
                                               boost::describe::enum_to_string(box.LootBoxData->_lootBoxType, ""),
                                               boost::describe::enum_to_string(box.LootBoxSource, ""));
    for (const SpecificLootData& thing : _loot)
        _needs->economyEvents.OnReward(name, name, "clothes", 1, thing.AnalyticsName, -1);
}

void LootBoxOpener::OpenInTurn(const LootBoxDataToOpen& box, std::function<void()> onOpened) {
    // Until the stage is ready nothing else shows that a box is coming: _leftAmount is 0 for a
    // single one, and the screen is still shut.
    _isAwaited = true;
    _needs->lootStage.Show(Screen(), [this, box, onOpened = std::move(onOpened)] {
        _isAwaited = false;
        OpenLootBoxScreen(box, [this, onOpened] {
            TryOpenLeft();
            if (onOpened) onOpened();
        });
    });
}

void LootBoxOpener::OpenLootBoxScreen(const LootBoxDataToOpen& box, std::function<void()> onLootBoxOpened) {
    IsBusy.Set(true);
    LootBoxScreen& screen = Screen();
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        TakeLoot(box);
        screen.OpenByFade(*box.LootBoxData, _loot);
        Report(box);
        if (box.LootBoxData->_lootBoxType == LootBoxType::big)
            _needs->rewardEvents.Of<LootBoxEvents>().BigBoxOpened.Raise();
    }
    _screenSubscriptions.Clear();
    _screenSubscriptions.Add(screen.LootBoxOpened.SubscribeOnce([this, onLootBoxOpened] {
        // Drops the Closed1 subscription below, so that an ordinary close after this isn't taken
        // for an interruption. IsBusy is reset before the callback because that may open the next
        // box, which sets it again.
        _screenSubscriptions.Clear();
        IsBusy.Set(false);
        onLootBoxOpened();
    }));
    _screenSubscriptions.Add(screen.Closed1.SubscribeOnce([this] { OnInterrupted(); }));
}

// The player left the scene before he was done. What was in the box is his, all others wait in the inventory, and
// nobody waits for the end any more.
void LootBoxOpener::OnInterrupted() {
    _leftAmount = 0;
    IsBusy.Set(false);
    OpeningEnded.Raise();
}

void LootBoxOpener::TryOpenLeft() {
    if (_leftAmount != 0 && !_needs->lootBoxInventory.IsEmpty()) {
        // Taking the box out of the inventory and giving its loot belong in one write, or a player
        // could end up with neither.
        const PrefsManager::Batch together(_needs->prefsManager);
        return OpenLootBoxScreen(_needs->lootBoxInventory.TakeFirstLootBox(), [this] {
            // Counted down only after the box has opened: a run of 2 goes to 1 and then to 0. With
            // All the number stays, and the run ends when the inventory is empty.
            AddBoxesToQueue(-1);
            TryOpenLeft();
        });
    }
    // If the inventory ran out first, the rest of the count is dropped.
    _leftAmount = 0;
    LootBoxScreen& screen = Screen();
    if (!screen.IsOpened.Get()) return OpeningEnded.Raise(); // there was none
    _screenSubscriptions.Clear();
    _screenSubscriptions.Add(screen.Closed1.SubscribeOnce([this] {
        // While the screen closes it is still open, so IsFree is false and
        // LootBoxProvider::OpenNew only adds to the inventory and to _leftAmount. Those boxes need
        // a new start from here.
        if (_leftAmount != 0) return OpenLeftInTurn(); // more came while it closed
        OpeningEnded.Raise();
    }));
    screen.CloseByFade();
}

void LootBoxOpener::OpenLeftInTurn() {
    _needs->lootStage.Show(Screen(), [this] { TryOpenLeft(); });
}

void LootBoxOpener::OpenAllInventory() {
    // Asked before _leftAmount changes, since All alone makes IsFree false.
    const bool isFree = IsFree();
    _leftAmount = All;
    if (isFree) OpenLeftInTurn(); // else they follow the box on the screen
}

void LootBoxOpener::AddBoxesToQueue(int amount) {
    if (_leftAmount != All) _leftAmount += amount;
}

void LootBoxOpener::TakeBackLoot() {
    const PrefsManager::Batch together(_needs->prefsManager);
    // The exchange empties _loot, so a second call takes nothing back.
    for (const SpecificLootData& thing : std::exchange(_loot, {})) thing.TakeBack();
}
