#include "progression/zones/NewStarLevelEventController.h"

#include <algorithm>

#include "analytics/events/ProgressEvents.h"
#include "core/stats/AdditionalLevelKey.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"
#include "park/levels/BuildingLevelTracker.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/levels/StarsLevelTracker.h"
#include "park/screen/GameScreen.h"
#include "progression/stars/LevelProgressBar.h"
#include "progression/stars/ZoneRewards.h"
#include "progression/zones/StarSight.h"
#include "progression/zones/ZoneOpening.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/CameraMovementBoundaries.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"

static const ServiceKind<NewStarLevelEventController> newStarLevelEventControllerKind;

void NewStarLevelEventController::Construct(const MGame& game) {
    _lifetime.Add(game.GameLoaded.SubscribeOnce([this, &game] {
        if (!game.CurrentLevel.Get()) return;
        _lifetime.Add(FirstTrue(game.StarsAmountInitialized, [this] { Subscribe(); }));
    }));
}

struct NewStarLevel {
    int level = 0;
};

class NewStarLevelEventController::ZoneUnlockingEvent : public QueuedEvent<NewStarLevelEventController, NewStarLevel> {
public:
    ZoneUnlockingEvent(NewStarLevelEventController& controller, int level)
        : QueuedEvent(&controller, {level}, {"NewStarLevel", 120}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        NewStarLevelEventController& controller = *_eventHolder;
        controller._onEventEnded = [this] { InvokeEnded(); };
        controller.ShowNewLevelScreen(_eventData.level);
    }
    void AbandonEvent() override {
        if (_eventHolder) _eventHolder->_onEventEnded = nullptr;
        QueuedEvent::AbandonEvent();
    }
};

void NewStarLevelEventController::Subscribe() {
    UpdateCameraBoundaries();
    _needs->zoneRewards.Begin();
    for (StarSight* sight : _needs->mGame.LevelNow().Owner().FindAllBelow<StarSight>())
        sight->Await(_needs->levelStats.StarsLevel, _needs->mGame.LevelStarsAmount);
    CoverUnseenZones();
    OfferNext();
    _lifetime.Add(_needs->levelStats.StarsLevel.SubscribeChanges([this](int level) {
        CoverUnseenZones();
        if (const auto* zone = ZoneOf(level)) _needs->zoneOpening.Announce(*zone);
        _needs->scene.tasks.Start("new star level", _needs->scene.life.Token(), OnStarsLevelUpdated(level));
    }));
}

// Only one waits or plays at a time.
void NewStarLevelEventController::OfferNext() {
    const int next = _needs->zoneRewards.Next();
    if (next == 0 || _onEventEnded || _needs->queuedEventsController.HoldsEvent(*this)) return;
    _needs->queuedEventsController.AddEvent(std::make_shared<ZoneUnlockingEvent>(*this, next));
}

Task<> NewStarLevelEventController::OnStarsLevelUpdated(int level) {
    co_await Frames{ZoneUnlockEventFrameDelay};
    OfferNext();
    _needs->progressEvents.OnZoneUnlocked(level);
}

ZoneUnlockedScreenData NewStarLevelEventController::GetZoneScreenData(int level) const {
    const LevelProgression& progression = *_needs->mGame.LevelNow().LevelProgression();
    const auto& zones = progression._buildingUnlockDatas;
    return {.Level = level,
            .BuildingUnlockLevelData = &zones[std::min(static_cast<std::size_t>(level), zones.size() - 1)],
            .Money = _needs->zoneRewards.Money(level),
            .ResultTypes = progression.GetResultTypes(level),
            .IsMaxLevel = level == progression.StarsLevelTracker().MaxIndex()};
}

void NewStarLevelEventController::ShowNewLevelScreen(int level) {
    auto& screen = _needs->mUI.GetWindow<ZoneUnlockedScreen>();
    _needs->zoneRewards.Offered.Raise(level);
    screen.OpenByFade();
    screen.Init(GetZoneScreenData(level));
    screen.BringStar(_needs->mUI.GetWindow<GameScreen>().ProgressBar().StarPoint().MiddleOnScreen());
    UpdateCameraBoundaries();
    for (auto* window : _needs->mUI.PooledUI().GetAllPooledWindow<UIBuildingUpgradeWindow>()) window->ResetBoughtFlag();
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    _screenSubscriptions.Add(screen.Taken.SubscribeOnce([this, level](int times, const Object* coinsFrom) {
        _coinsFly = times > 0;
        _needs->zoneRewards.Take(level, times, coinsFrom);
        if (const auto* zone = ZoneOf(level)) _needs->zoneOpening.FallEvening(*zone, _coinsFly);
    }));
    _screenSubscriptions.Add(screen.Closed1.SubscribeOnce([this, level] { EndEvent(level); }));
}

const BuildingUnlockLevelData* NewStarLevelEventController::ZoneOf(int level) const {
    const auto& zones = _needs->mGame.LevelNow().LevelProgression()->_buildingUnlockDatas;
    return static_cast<std::size_t>(level) < zones.size() ? &zones[static_cast<std::size_t>(level)] : nullptr;
}

// They open before the player's eyes, one after the other.
void NewStarLevelEventController::CoverUnseenZones() const {
    const int next = _needs->zoneRewards.Next();
    for (int level = next; next > 0 && level <= _needs->levelStats.StarsLevel.Get(); ++level)
        if (const auto* zone = ZoneOf(level)) _needs->zoneOpening.Cover(*zone);
}

// The camera goes to what is new.
void NewStarLevelEventController::UpdateCameraBoundaries() {
    const auto& tracker = _needs->mGame.LevelNow().LevelProgression()->BuildingLevelTracker();
    CameraMovementBoundaries* open = tracker.CurrentBoundary.Get();
    if (open && _needs->mCamera.CameraMover().AreBoundariesNew(open)) _needs->mCamera.InitializeCameraMover(*open);
}

void NewStarLevelEventController::EndEvent(int level) {
    static constexpr double Look = 0.5; // seconds
    const Sequence ending = _needs->tweens.InOrder();
    if (const auto* zone = ZoneOf(level)) {
        _needs->zoneOpening.Show(*zone, _coinsFly);
        ending.Pause(Look);
    }
    ending.Call([this] { _needs->mInterstitials.ShowInterstitialWithDelay("zone_unlocked", 0); });
    ending.Pause(Look).Call([this] {
        const auto end = std::exchange(_onEventEnded, nullptr);
        if (!end) return;
        OfferNext(); // it comes before whatever else waits
        end();
    });
}
