/*
 * Gives developers the candy shop event's buttons: they force its state, bring its stations to the
 * brink of the goal, wipe quest saves, renew the machine's balance and travel there. The services
 * are looked up in the container at each call, so nothing is kept here in between. While the event
 * is switched off, forcing a state silently does nothing, but Travel throws.
 */
#include <stdexcept>

#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "config/LevelConfig.h"
#include "core/stats/LevelStats.h"
#include "developer/DebugAction.h"
#include "saves/PrefsManager.h"

// Puts the stations at 1000 and the one at the front of the sequence at 999, so a single level on
// that one is left to buy.
static void SetEventBeforeCompletion(Container& park) {
    static constexpr int Complete = 1000;
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    const StationType last = park.Get<LevelConfig>()._stationSequence.front();
    for (const auto& [type, station] : park.Get<LevelStats>().UpgradedStationStats.Get())
        station->UpgradedLevelNumber.Set(type == last ? Complete - 1 : Complete);
}

// Deletes the saved keys only; what is already loaded isn't touched from here.
static void ClearQuestProgress(Container& park) {
    auto& prefs = park.Get<PrefsManager>();
    const PrefsManager::Batch together(prefs);
    prefs.DeleteKey("CandyMachineQuestsSave");
    prefs.DeleteKey("CandyMachineCurrentStage");
}

static void Travel(Container& park) {
    auto& event = park.Get<MCandyShopEvent>();
    if (!event.IsSwitchedOn()) throw std::runtime_error("Sweet Bay is switched off");
    event.Travel();
}

template <ChallengeEventState State>
static void ForceCandyShop(Container& park) {
    if (auto& event = park.Get<MCandyShopEvent>(); event.IsSwitchedOn()) event.Timer().ForceStateForDebug(State);
}

static void RenewMachineBalance(Container& park) {
    // A container without the provider is passed over, as Get is reached only after Has.
    if (park.Has<CandyMachineBalanceProvider>()) park.Get<CandyMachineBalanceProvider>().RenewDefaultBalance();
}

// MetaHotKeys calls actions by name alone, without a page; the 2 keeps these names apart from the
// same three on the other event pages.
static const DebugPage candyShopPage("CandyShop",
                                     {{"ToActive2", ForceCandyShop<ChallengeEventState::Active>},
                                      {"ToInactive2", ForceCandyShop<ChallengeEventState::Inactive>},
                                      {"ToStartingSoon2", ForceCandyShop<ChallengeEventState::StartingSoon>},
                                      {"SetEventBeforeCompletion", SetEventBeforeCompletion},
                                      {"RenewMachineBalance", RenewMachineBalance},
                                      {"ClearQuestProgress", ClearQuestProgress},
                                      {"Travel", Travel}});
