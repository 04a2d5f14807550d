/*
 * Collects general debug buttons: some write the state of clock, income and pool to the log,
 * others pass a command straight to the service concerned. The logging ones only read, so they can
 * be pressed without changing the game's progress.
 */
#include <spdlog/spdlog.h>

#include <array>
#include <map>

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/pool/MPool.h"
#include "core/systems/Infos.h"
#include "developer/AdvancedDebugSystem.h"
#include "developer/DebugAction.h"
#include "economy/income/MIncome.h"
#include "engine/world/Application.h"
#include "monetisation/ads/banner/MBanner.h"
#include "platform/ads/IAdService.h"
#include "saves/time/SavedTimes.h"
#include "start/reminders/MobileNotification.h"

static constexpr int ReminderHour = 19;

// Logs two moments in the form the saves use: the next one that MobileNotification finds for hour
// 19, and the one ten minutes from now.
static void DebugLog(Container& park) {
    const Clock& clock = park.Get<Clock>();
    spdlog::info(ParseForSaves(clock, MobileNotification::NextAt(clock, ReminderHour)));
    spdlog::info(ParseForSaves(clock, clock.Now() + std::chrono::minutes(10)));
}

static void LogIncomePerSecond(Container& park) {
    spdlog::info("income per second {}, use_new_formula {}", park.Get<MIncome>().GetIncomePerSecond(),
                 park.Get<MRemoteConfig>().GetBooleanValue(RemoteKeys::UseNewFormula));
}

// Joins the pool's two counts by name, in alphabetical order. Templates that share a name are
// added up: 3 and 2 in use show as 5.
static void LogPool(Container& park) {
    const auto& pool = park.Get<MPool>();
    std::map<std::string, std::array<int, 2>> byName; // in use, free
    // A name met for the first time starts at two zeros, so one with only free copies still gets a
    // line, with 0 in use.
    for (const auto& [from, count] : pool.GetBusyCounts()) byName[from->name][0] += count;
    for (const auto& [from, count] : pool.GetFreeCounts()) byName[from->name][1] += count;
    for (const auto& [name, counts] : byName) spdlog::info("{}: {} in use, {} free", name, counts[0], counts[1]);
}

static const DebugPage defaultPage(
    "Default", {
                   {"Close", [](Container& park) { park.Get<AdvancedDebugSystem>().CloseClicked.Raise(); }},
                   {"DebugLog", DebugLog},
                   {"LogIncomePerSecond", LogIncomePerSecond},
                   {"LogPool", LogPool},
                   {"LogInfos", [](Container& park, bool on) { park.Get<Infos>()._logDebug = on; }},
                   {"SwitchBannerPlacing", [](Container& park) { park.Get<MBanner>().SwitchPlacing(); }},
                   {"ShowMedDebugger", [](Container& park) { park.Get<IAdService>().ShowMediationDebugger(); }},
                   {"SetAppPause", [](Container& park, bool on) { park.Get<Application>().Paused.Raise(on); }},
               });
