/*
 * Leads visitors through the level. Registration starts a task that puts the visitor into a queue
 * at the reception, and each MoveToNextStation signal starts another that finds the next open
 * building on its route or sends it to an exit. The route is chosen at the first such step and
 * stays in the visitor, together with the step it has reached. At the exit the visitor goes back
 * to the pool, after CompleteAllStations has been raised if it was not completed before.
 */
#include "park/visitors/SVisitors.h"

#include <algorithm>

#include "config/LevelConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "core/script/Answers.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/MVisitorPool.h"

namespace RemoteKeys {
static const RemoteKey<bool> UseSmartQueue{"use_smart_queue"};
} // namespace RemoteKeys

static const ContentKind<SVisitors> sVisitorsKind;
static const AnswerOf<MGame> visitorsAnswer("visitors", [](const MGame& game) {
    return game.In().container.Get<Infos>().OfType<VisitorInfo>().Count();
});

const Level& SVisitors::CurrentLevel() const { return _needs->mGame.LevelNow(); }

void SVisitors::OnInfoRegistered(VisitorInfo& visitor) {
    CharacterInfo& character = *visitor.CharacterInfo;
    // The subscriptions belong to the visitor's own disposables, which PoolReset clears, so a
    // visitor that comes again does not answer one signal twice.
    visitor.LifetimeDisposables.Add(character.MoveToNextStation.Subscribe(
        [this, &visitor](StationType) { StartTask("next station", GoToNextStation(&visitor)); }));
    visitor.LifetimeDisposables.Add(
        character.OnServingFinished.Subscribe([this](StationInfo*) { _needs->mGame.VisitorServed.Raise(); }));
    StartTask("first station", GoToFirstStation(&visitor));
}

Task<> SVisitors::GoToFirstStation(VisitorInfo* visitor) {
    co_await Frames{1};
    const BuildingInfo& reception = *CurrentLevel().Buildings.at(StationType::Reception);
    co_await Until{[&] { return reception.IsActive.Get(); }};
    GoToStation(reception, *visitor);
}

Task<> SVisitors::GoToNextStation(VisitorInfo* visitor) {
    const Level& level = CurrentLevel();
    if (level.ActiveBuildings() == 1) visitor->SpeechBubble->Show(StationType::Slide);
    // Also gives up this step when there is one: whoever sent the visitor on may still be clearing its last walk.
    co_await Until{[&] { return level.ActiveBuildings() > 1; }};
    visitor->SpeechBubble->Hide();

    if (!visitor->LevelChain) visitor->LevelChain = SelectChain();
    // Without any open route the index is -1, which means the exit. LeavePark gets the same result
    // through step 999: the search then starts at 1000, behind the end of the route.
    const int next = visitor->LevelChain ? GetNextBuildingIndex(*visitor->LevelChain, visitor->CurrentChainStep) : -1;
    if (next < 0) {
        GoToExit(*visitor);
        co_return;
    }
    const LevelChain& route = *visitor->LevelChain;
    visitor->CurrentChainStep = next;
    GoToStation(*level.Buildings.at(route.Chain[static_cast<std::size_t>(next)]), *visitor);
    // At the last open building the visitor counts as completed once its service starts, not when
    // it reaches the exit, so a successor can be called earlier. The flag is checked again inside
    // because it may be set between subscribing and serving.
    if (GetNextBuildingIndex(route, next) < 0 && !visitor->CompletedWasCalled.Get()) // else it opened meanwhile
        visitor->LifetimeDisposables.Add(
            visitor->CharacterInfo->OnServingStarted.SubscribeOnce([visitor](StationInfo*) {
                if (!visitor->CompletedWasCalled.Get()) visitor->CharacterInfo->CompleteAllStations.Raise();
            }));
}

int SVisitors::GetNextBuildingIndex(const LevelChain& route, int index) const {
    // Starts behind the given index, so -1 searches the whole route. With index 0, a closed
    // building at 1 and an open one at 2, the result is 2.
    for (int next = index + 1; next < static_cast<int>(route.Chain.size()); ++next)
        if (CurrentLevel().IsOpen(route.Chain[static_cast<std::size_t>(next)])) return next;
    return -1;
}

const LevelChain* SVisitors::SelectChain() const {
    std::vector<const LevelChain*> unlocked;
    // Routes without an open building are dropped here. GetRandomWeightChain relies on that, since
    // it uses the first open index without checking for -1.
    for (const LevelChain& route : _needs->levelConfig.LevelChains)
        if (GetNextBuildingIndex(route, -1) >= 0) unlocked.push_back(&route);
    if (unlocked.empty()) return nullptr;
    return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseSmartQueue) ? GetRandomWeightChain(unlocked)
                                                                            : _needs->random.Pick("Route", unlocked);
}

// Longer routes are likelier; those that begin where everybody is sent away are left out.
const LevelChain* SVisitors::GetRandomWeightChain(const std::vector<const LevelChain*>& unlocked) const {
    std::vector<const LevelChain*> fitting;
    for (const LevelChain* route : unlocked) {
        const auto& first = route->Chain[static_cast<std::size_t>(GetNextBuildingIndex(*route, -1))];
        const auto& stations = CurrentLevel().Buildings.at(first)->Stations;
        // A slide anywhere on the route lets it stay even if its first open building is full;
        // otherwise one station there must have room in its queue.
        if (std::count(route->Chain.begin(), route->Chain.end(), StationType::Slide) > 0 ||
            std::any_of(stations.begin(), stations.end(),
                        [](const StationInfo* station) { return !station->QueueInfo->IsFull(); }))
            fitting.push_back(route);
    }
    if (fitting.empty()) return _needs->random.Pick("Route", unlocked); // everything is full
    if (fitting.size() == 1) return fitting.front();
    // The weight counts all buildings of the route, closed ones too: a route of five gets 50 and
    // one of two gets 20.
    const auto weight = [](const LevelChain* route) { return 10 * static_cast<int>(route->Chain.size()); };
    return GetRandomWeight(_needs->random, "Route", fitting, weight);
}

void SVisitors::GoToStation(const BuildingInfo& building, VisitorInfo& visitor) const {
    const StationInfo* best = nullptr;
    const auto isBetter = [](const StationInfo& a, const StationInfo& b) {
        // Availability outweighs queue length: an available station with three waiting beats an
        // unavailable one with none. On a full tie the earlier station stays, because only a
        // strictly better one replaces it.
        if (a.IsAvailable.Get() != b.IsAvailable.Get()) return a.IsAvailable.Get();
        return a.QueueInfo->Queue.Count() < b.QueueInfo->Queue.Count();
    };
    for (const StationInfo* station : building.Stations)
        if (station->IsUnlocked.Get() && (!best || isBetter(*station, *best))) best = station;
    best->QueueInfo->Queue.Add(&visitor);
}

void SVisitors::GoToExit(VisitorInfo& visitor) {
    CharacterInfo& character = *visitor.CharacterInfo;
    character.State.Set(CharacterState::Walking);
    const auto& exits = CurrentLevel().ExitPoints;
    const Vec3 here = visitor.Owner().Position();
    // Nearest is meant in a straight line from where the visitor stands now, not by the length of
    // the walk.
    const auto nearest = std::min_element(exits.begin(), exits.end(), [&](const auto& a, const auto& b) {
        return glm::distance(a->Position(), here) < glm::distance(b->Position(), here);
    });
    character.WalkableComponent->SetTarget.Raise((*nearest)->Position());
    visitor.LifetimeDisposables.Add(character.WalkableComponent->OnPointReached.SubscribeOnce([this, &visitor] {
        // Completion has to come before the return to the pool: PoolReset clears the subscriptions
        // that listen for it and the flag that keeps it from being raised again.
        if (!visitor.CompletedWasCalled.Get()) visitor.CharacterInfo->CompleteAllStations.Raise();
        _needs->tweens.Kill(visitor.Owner());
        _needs->mVisitorPool.ReturnVisitor(visitor);
    }));
}
