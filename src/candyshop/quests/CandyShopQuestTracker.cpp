/*
 * Completes quests as the stations of the park are upgraded. Once the quests are loaded, each
 * change of a station's level makes CheckQuests go over all current quests and pass those that
 * IsDone accepts to CandyShopQuests, which saves and announces them.
 */
#include "candyshop/quests/CandyShopQuestTracker.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/core/demangle.hpp>

#include "analytics/events/CandyShopEvents.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"

static const ServiceKind<CandyShopQuestTracker> candyShopQuestTrackerKind;

void CandyShopQuestTracker::Wake() {
    _lifetime.Add(FirstTrue(_needs->candyShopQuests.IsLoaded(), [this] { TrackQuests(); }));
}

void CandyShopQuestTracker::TrackQuests() {
    // Listed before CheckQuests runs: what that completes is announced by Complete, and would
    // otherwise be announced twice.
    if (auto unpaid = _needs->candyShopQuests.Unpaid(); !unpaid.empty())
        In().tasks.Start("announce unpaid quests", In().life.Token(), AnnounceUnpaid(std::move(unpaid)));
    for (const StationType type : _needs->levelConfig._stationSequence)
        _lifetime.Add(
            _needs->levelStats.Station(type).UpgradedLevelNumber.SubscribeChanges([this](int) { CheckQuests(); }));
    // Levels reached earlier may already be enough, so don't wait for the next upgrade.
    CheckQuests();
}

Task<> CandyShopQuestTracker::AnnounceUnpaid(std::vector<const CandyShopQuestBase*> unpaid) const {
    co_await Seconds{_unpaidDelay};
    // Raised directly, because Complete returns early for a quest that is already done.
    for (const auto* quest : unpaid) _needs->candyShopQuests.QuestCompleted.Raise(*quest);
}

bool CandyShopQuestTracker::IsDone(const CandyShopQuestBase& quest) const {
    const StationSequence asked = quest.AskedStations(_needs->levelConfig._stationSequence);
    // all_of accepts an empty list, so a quest that asks for no station here would otherwise count
    // as done.
    return !asked.empty() && std::ranges::all_of(asked, [&](StationType type) {
        return _needs->levelStats.Station(type).UpgradedLevelNumber.Get() >= quest.AskedLevel();
    });
}

void CandyShopQuestTracker::CheckQuests() const {
    const auto quests = _needs->candyShopQuests.CurrentQuests();
    for (std::size_t i = 0; i < quests.size(); ++i) {
        const CandyShopQuestBase& quest = *quests[i];
        // Complete doesn't tell whether it did anything; this check keeps a quest from being
        // reported at every later upgrade.
        if (_needs->candyShopQuests.IsCompleted(quest) || !IsDone(quest)) continue;
        _needs->candyShopQuests.Complete(quest);
        _needs->candyShopEvents.OnCandyQuestInteraction(quest.QuestName(), static_cast<int>(i));
        spdlog::warn("Quest completed! id: {} type: {}", quest._id, boost::core::demangle(typeid(quest).name()));
    }
}
