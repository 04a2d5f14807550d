/*
 * Turns a building's level, kept in the park's statistics, into its income, price, service time
 * and visible state. Construct has to run first, since it finds the level record and the
 * configuration that the other methods read. Unlock only marks the building and queues an event;
 * when that plays, PlayUnlock shows the building and starts the choice of a skin, and the end of
 * that choice raises the level from 0 to 1. Start picks up a build that was left halfway. The
 * answers at the top give scripts these figures by station name.
 */
#include "park/buildings/BuildingComponent.h"

#include <algorithm>
#include <boost/algorithm/string/join.hpp>
#include <variant>

#include "config/GameConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "core/audio/MAudio.h"
#include "core/script/Answers.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/ModelBounds.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/appearing/ObjectAnimator.h"

static const ContentKind<BuildingComponent> buildingComponentKind;

// By the names that stations have in their park.
static const BuildingComponent& Named(const MGame& game, const std::string& station) {
    // Searches one by one and takes the first match. An unknown name throws, so no answer has to
    // deal with a missing building.
    for (const auto& [type, info] : game.LevelNow().Buildings)
        if (info->Owner().name == station) return *info->BuildingComponent;
    throw std::invalid_argument("the park has no " + station);
}
static const AnswerOf<MGame> incomeAnswer("income", [](const MGame& game, const std::string& station) {
    return Named(game, station).CurrentIncome();
});
static const AnswerOf<MGame> priceAnswer("price", [](const MGame& game, const std::string& station) {
    return Named(game, station).NextUpgradeCost();
});
static const AnswerOf<MGame> levelAnswer("level", [](const MGame& game, const std::string& station) {
    return Named(game, station).CurrentLvl();
});
static const AnswerOf<MGame> queueAnswer("queue", [](const MGame& game, const std::string& station) {
    std::size_t waiting = 0;
    // A building may have several queues, so their counts are added up; with none the answer is 0.
    for (const QueueInfo* queue : Named(game, station).Owner().FindAllBelow<QueueInfo>())
        waiting += queue->Queue.Count();
    return waiting;
});
static const AnswerOf<MGame> waitingAnswer("waiting", [](const MGame& game, const std::string& station) {
    std::vector<std::string> names; // the next one first
    for (const QueueInfo* queue : Named(game, station).Owner().FindAllBelow<QueueInfo>())
        for (const VisitorInfo* visitor : queue->Queue.Items()) names.push_back(visitor->Owner().name);
    return boost::algorithm::join(names, ", ");
});

void BuildingComponent::Construct(const LevelConfig& levelConfig, const RunningLevel& runningLevel,
                                  LevelStats& levelStats) {
    BuildingInfo = Owner().Find<::BuildingInfo>();
    // This link back is what Named follows from a station's info to its building.
    BuildingInfo->BuildingComponent = this;
    SkinController = Owner().Find<::SkinController>();
    if (!SkinController) throw std::logic_error(Owner().name + " has no skin controller, which keeps its look");

    const auto& sequence = levelConfig._stationSequence;
    const auto place = std::find(sequence.begin(), sequence.end(), StationType());
    // The third type in the sequence gets index 2. A type that isn't in it keeps -1.
    if (place != sequence.end()) StationIndex = static_cast<int>(place - sequence.begin());
    _upgradesConfig = levelConfig.GetBuildingUpgradesConfig(StationType());
    if (!_upgradesConfig) throw std::logic_error("the park's configuration knows nothing of its " + Owner().name);
    _valueConfig = &runningLevel.Balance().GetValueConfig(StationType());

    _stat = levelStats.UpgradedStationStats.Get().at(StationType());
    // Both follow the level by themselves. With a maximum of 5, level 0 can only be unlocked, 1 to
    // 4 can be upgraded, and 5 neither.
    _canUnlock.emplace([](int level) { return level == 0; }, _stat->UpgradedLevelNumber);
    _canUpgrade.emplace([](int level, int most) { return 0 < level && level < most; }, _stat->UpgradedLevelNumber,
                        levelStats.BuildingMaxLevel);
}

Vec3 BuildingComponent::MiddleOr(const Ref<Object>& target) const {
    if (target) return target->Position();
    // All boxes are measured in the building's own space, and only the final centre is taken to
    // the world. If the building spans x from -2 to 2 and a spot from 3 to 5, the union is -2 to 5
    // and its centre 1.5.
    Mesh::Box bounds = BoundsOf(Owner());
    for (const StationInfo* spot : BuildingInfo->Stations) { // those that aren't built yet, too
        const Mesh::Box box = BoundsOf(spot->Owner(), Owner());
        bounds = {glm::min(bounds.low, box.low), glm::max(bounds.high, box.high)};
    }
    return Owner().ToWorld(bounds.Centre());
}

void BuildingComponent::Activate() {
    SwitchView(true, false);
    SkinController->Activate();
    ApplyStats();
    EventActivated.Raise();
}

::StationType BuildingComponent::StationType() const { return BuildingInfo->StationType(); }
int BuildingComponent::CurrentLvl() const { return _stat->UpgradedLevelNumber.Get(); }
const Reactive<int>& BuildingComponent::ReactiveCurrentLvl() const { return _stat->UpgradedLevelNumber; }

double BuildingComponent::CurrentIncome() const {
    const int level = CurrentLvl();
    if (level == 0) return 0;
    // A raw profit of 10 at two stars and a skin modifier of 1.5 gives 10 * 4 * 1.5 = 60.
    return _valueConfig->IncomeValueConfig().GetRawProfit(StationIndex, level) *
           static_cast<double>(GetAutoMultiplier(level, _needs->gameConfig)) * SkinController->GetIncomeModifier();
}

float BuildingComponent::GetAutoMultiplier(int currentLevel, const GameConfig& gameConfig) {
    // A shift doubles per star: none gives 1, three give 8.
    return static_cast<float>(1 << gameConfig.GetStarsForLevel(currentLevel));
}

double BuildingComponent::NextUpgradeCost() const {
    return _valueConfig->PriceValueConfig().GetUpgradePrice(StationIndex, CurrentLvl(),
                                                            _needs->gameStats.LevelNumber());
}

float BuildingComponent::ProcessingDuration() const {
    // The station's own speed and the general one multiply: 6 seconds at 2 and 1.5 become 6 / 3 =
    // 2.
    return _upgradesConfig->_processingDuration /
           (_stat->SpeedMultiplier.Get() * _needs->mSpeed.SpeedMultiplier().Get());
}
float BuildingComponent::RawProcessingDuration() const { return _upgradesConfig->_processingDuration; }

// A new building takes over the screen until its look is chosen, and a moment longer.
class BuildingComponent::UnlockEvent : public QueuedEvent<BuildingComponent, std::monostate>,
                                       public std::enable_shared_from_this<UnlockEvent> {
public:
    explicit UnlockEvent(BuildingComponent& building) : QueuedEvent(&building, {}, {"BuildingUnlocking", 115}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        BuildingComponent& building = *_eventHolder;
        // Subscribed before PlayUnlock starts the selection, so that its end can't be missed.
        // shared_from_this needs the event to be owned by a shared_ptr, hence make_shared wherever
        // one is queued.
        _lifetimeDisposables.Add(building.SkinController->EventSkinSelectionEnded.SubscribeOnce(
            [this, &building] { building.StartRoutine("new building", EndSoon(shared_from_this())); }));
        building.PlayUnlock();
    }

private:
    static Task<> EndSoon(std::shared_ptr<UnlockEvent> event) { // the queue may let go of it meanwhile
        // The parameter is held by value, so the event lives through this wait even if nobody else
        // keeps it.
        co_await Seconds{0.4};
        event->InvokeEnded();
    }
};

void BuildingComponent::Start() {
    if (CurrentLvl() > 0) Activate();
    if (_stat->IsBeingBuilt.Get()) // the last visit ended before its look was chosen
        _needs->queuedEventsController.AddEvent(std::make_shared<UnlockEvent>(*this));
    // A skin changes the income modifier, so what depends on income is refreshed with each one
    // applied.
    _lifetime.Add(SkinController->EventSkinApplied.Subscribe([this] { ApplyStats(); }));
}

void BuildingComponent::Unlock() {
    // The level is still 0 here. This flag alone records that the building is under way, and it
    // stays set until the skin is chosen.
    _stat->IsBeingBuilt.Set(true);
    _needs->mGame.BuildingUnlocking.Raise(this);
    _needs->queuedEventsController.AddEvent(std::make_shared<UnlockEvent>(*this));
}

void BuildingComponent::PlayUnlock() {
    _needs->mAudio.PlaySound(AudioEvent::NewBuildingClick);
    SwitchView(true, false);
    _lifetime.Add(SkinController->EventSkinSelectionEnded.SubscribeOnce([this] { OnSkinSelectionEndedByUnlock(); }));
    SkinController->Measure();
    if (_unlockAnimator) _unlockAnimator->Play();
    // Without an animator of its own the building goes by its first station's, so it then needs at
    // least one station. If that has none either, the length passed on is 0.
    const auto& appears = _unlockAnimator ? _unlockAnimator : BuildingInfo->Stations.front()->UnlockAnimator;
    SkinController->StartSkinSelection(true, appears ? appears->Length() : 0);
}

void BuildingComponent::OnSkinSelectionEndedByUnlock() {
    // If the level was raised already but the flag was still set, a repeated run leaves it at 1
    // instead of going on to 2. The flag is cleared after the upgrade, so that it covers the whole
    // step.
    if (CurrentLvl() == 0) Upgrade();
    _stat->IsBeingBuilt.Set(false);
    Celebrate();
    _needs->mAudio.PlaySound(AudioEvent::NewBuildingInstalled);
}

void BuildingComponent::Upgrade() {
    // The level goes first, because ApplyStats and the listeners of EventUpgraded read the new
    // one.
    _stat->UpgradedLevelNumber.Set(CurrentLvl() + 1);
    ApplyStats();
    EventUpgraded.Raise();
}

void BuildingComponent::SetTutorialView(bool showLockedView) { SwitchView(CurrentLvl() > 0, showLockedView); }

void BuildingComponent::SwitchView(bool showUnlocked, bool showLocked) {
    // The unlocked look wins: asked for both, only that one shows, and asked for neither, both are
    // hidden. Either view may be left out.
    if (_lockedView) _lockedView->SetActive(showLocked && !showUnlocked);
    if (_unlockedView) _unlockedView->SetActive(showUnlocked);
}
