/*
 * Leads the player from one park to the next. Once a park is set, Begin connects the map button,
 * the quests' signal and the announcement to methods that fill in a window and open it, at once or
 * by way of the event queue. The level-up click in that window runs LevelUp, which saves the whole
 * step first and only then has the next park loaded. _useNewMap, read once in Wake, picks the
 * window and the quest condition. PrepareWindow has to run before either window opens, since it
 * connects the clicks.
 */
#include "progression/map/MapController.h"

#include "analytics/events/ProgressEvents.h"
#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/audio/MVibration.h"
#include "core/scenes/MSceneLoader.h"
#include "core/script/Answers.h"
#include "core/stats/GameStats.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/Services.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "park/stations/BuildingInfo.h"
#include "progression/map/BusinessGrowthPopup.h"
#include "progression/map/LevelUpButton.h"
#include "progression/map/LevelUpPopup.h"
#include "progression/map/MapCyclePlaytimeCalculator.h"
#include "progression/map/MapLeaderboardController.h"
#include "progression/map/MapLeaderboardPopup.h"
#include "progression/map/ParkArrival.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/window/LevelQuestUIMediator.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/queue/WindowedEvent.h"
#include "ui/screen/ScreenButton.h"

static const ServiceKind<MapController> mapControllerKind;
// The stats count parks from 0 and the answer counts from 1: a LevelNumber() of 4 gives 5.
static const AnswerOf<GameStats> parkAnswer("park", [](const GameStats& stats) { return stats.LevelNumber() + 1; });
static const AnswerOf<MapController> mayLeaveAnswer("mayLeave", &MapController::CanLevelUp);

struct NoMapData {};

class MapController::MapUIEvent : public WindowedEvent<MapController, NoMapData> {
public:
    explicit MapUIEvent(MapController& controller) : WindowedEvent(&controller, {}, {"LevelUpScreen", 35}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        // The window is already filled in by PrepareWindow at the click; here it only opens, when
        // the queue gives it its turn.
        ShowUntilClosed(_eventHolder->LevelUpWindow(), [map = _eventHolder] { map->OpenWindowNow(); });
    }
};

void MapController::Wake() {
    _useNewMap = _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseNewMap);
    StartRoutine("wait for the park", Begin());
}

Task<> MapController::Begin() {
    // The windows are looked up only when a park is set and one more frame has passed, which is
    // why this is a routine and not a part of Wake.
    co_await Until{[this] { return _needs->mGame.CurrentLevel.Get() != nullptr; }};
    co_await Frames{1};
    const MUI& ui = _needs->mUI;
    LevelQuestUIMediator& quests = In().container.Get<LevelQuestUIMediator>();
    _lifetime.Add(quests.ShouldOpenLevelUpScreen.SubscribeOnce([this] { OpenBusinessGrowth(); }));
    _lifetime.Add(
        ui.GetWindow<GameScreen>().Button("NextPark").Owner().Find<LevelUpButton>()->Clicked.Subscribe([this] {
            OnMapButtonClicked();
        }));
    BusinessGrowthPopup& announcement = ui.GetWindow<BusinessGrowthPopup>();
    _lifetime.Add(announcement.Clicked.SubscribeOnce([this, &announcement] {
        announcement.CloseByFade();
        OnMapButtonClicked();
    }));
    _lifetime.Add(ui.GetWindow<LevelUpPopup>().QuestsWanted.Subscribe([&quests] { quests.OpenPopup(); }));
}

// Turns false as soon as the loader is leaving, whatever the buildings and quests say. Which of
// the two quest values counts depends on _useNewMap.
bool MapController::CanLevelUp() const {
    const MLevelQuest& quests = _needs->mLevelQuest;
    return !_needs->mSceneLoader.IsLeaving() && _needs->mGame.LevelCompleted.Get() &&
           (_useNewMap ? quests.AllQuestCompleted() : quests.AreAllQuestsGot()).Get();
}

// Zero without the new map and also without a _reward, so a count other than zero tells
// SaveLevelUp that _reward is there to be used.
int MapController::ParkBoxes() const { return _useNewMap && _reward ? _needs->levelConfig._amountOfParkBoxes : 0; }

// The share of all possible building levels that has been reached, from 0 to 1. Four buildings at
// levels 10, 10, 5 and 0 with a maximum of 25 give 25 / 100 = 0.25. A park without buildings gives
// 0 instead of a division by zero.
float MapController::LevelProgress() const {
    const Level& level = _needs->mGame.LevelNow();
    int levels = 0;
    for (const auto& [type, building] : level.Buildings) levels += building->BuildingComponent->CurrentLvl();
    const int all = level.LevelProgression()->MaxBuildingsLevel() * static_cast<int>(level.Buildings.size());
    return all > 0 ? static_cast<float>(levels) / static_cast<float>(all) : 0;
}

Window& MapController::LevelUpWindow() const {
    if (_useNewMap) return _needs->mUI.GetWindow<LevelsMapScreen>();
    return _needs->mUI.GetWindow<LevelUpPopup>();
}

void MapController::OpenWindowNow() const { LevelUpWindow().OpenByFade(); }

void MapController::PrepareWindow() {
    // Clicks connected by an earlier call go first; otherwise each press of the map button would
    // leave another LevelUp and another leaderboard handler behind.
    _eventDisposable.Clear();
    if (!_useNewMap) {
        _eventDisposable.Add(_needs->mUI.GetWindow<LevelUpPopup>().LevelUpClicked.SubscribeOnce([this] { LevelUp(); }));
        return;
    }
    auto& map = _needs->mUI.GetWindow<LevelsMapScreen>();
    // The map gets a snapshot of these values, so it has to be initialized anew for each opening.
    map.Initialize({.levelCompleted = _needs->mGame.LevelCompleted.Get(),
                    .questsCompleted = _needs->mLevelQuest.AllQuestCompleted().Get(),
                    .levelProgress = LevelProgress(),
                    .maxLevel = _needs->mGame.LevelNow().LevelProgression()->MaxBuildingsLevel(),
                    .parkBoxes = ParkBoxes(),
                    .showLeaderboardMarker = _needs->mapLeaderboardController.ShouldShowRedMarker()});
    // One preparation is good for one level-up, while the leaderboard can be opened from the same
    // map again and again.
    _eventDisposable.Add(map.LevelUpClicked.SubscribeOnce([this] { LevelUp(); }));
    _eventDisposable.Add(map.LeaderboardClicked.Subscribe([this] { OpenMapLeaderboard(); }));
}

void MapController::OnMapButtonClicked() {
    // Runs even if the event is already waiting in the queue, so that the map shows the state at
    // the latest click.
    PrepareWindow();
    if (!_useNewMap) return OpenWindowNow(); // that window takes its turn by itself
    QueuedEventsController& queue = _needs->queuedEventsController;
    if (queue.Mediator.IsException<LevelsMapScreen>()) return OpenWindowNow();
    // Repeated clicks while the event waits must not line up a second opening of the same map.
    if (!queue.HoldsEvent(*this)) queue.AddEvent(std::make_shared<MapUIEvent>(*this));
}

void MapController::OpenBusinessGrowth() {
    if (_needs->mSceneLoader.IsLeaving()) return; // the last rewards were taken on the way out
    if (!_useNewMap) {
        PrepareWindow();
        return OpenWindowNow();
    }
    auto& announcement = _needs->mUI.GetWindow<BusinessGrowthPopup>();
    announcement.Initialize(_needs->gameStats.LevelNumber(), ParkBoxes());
    announcement.OpenByFade();
}

void MapController::OpenMapLeaderboard() const {
    // Counts the present place as seen, so the map shows no red marker the next time it is
    // prepared, unless the place changes by then.
    _needs->mapLeaderboardController.UpdateLastKnownPlayerIndex();
    auto& ranking = _needs->mUI.GetWindow<MapLeaderboardPopup>();
    ranking.Initialize();
    ranking.OpenByFade();
}

void MapController::LevelUp() {
    if (_needs->mSceneLoader.IsLeaving()) return; // a hasty finger would skip a park
    // Saved before the loading starts, because the next park reads its number and the arrival mark
    // from what is written here.
    SaveLevelUp();
    const auto arrive = [&loader = _needs->mSceneLoader, &ads = _needs->mInterstitials] { // this park is gone by then
        ads.ShowInterstitial("level_change_inter", {.gems = 1}, [&loader] { loader.HideScreen(); });
    };
    _needs->mSceneLoader.LoadNextLevel([&ui = _needs->mUI] { ui.CloseAllWindows(); }, arrive);
}

// In one write: killed at any moment, the player is in the old park or in the next one, and has each reward once.
void MapController::SaveLevelUp() {
    // Has to live until the end of the method: a write made after it is gone would not belong to
    // the same batch.
    const PrefsManager::Batch together(_needs->prefsManager);
    GameStats& stats = _needs->gameStats;
    // Kept from before the number changes: the ranking, the finish event and the first-park check
    // below all mean the park being left.
    const int park = stats.LevelNumber();
    _needs->mLevelQuest.GetAllUnclaimedRewards();
    _needs->mUI.GetWindow<LevelsMapScreen>().OnLevelUpped();
    // One gift with a multiplier, not one gift for each box: with _amountOfParkBoxes at 3, Give is
    // called once with 3.
    if (const int boxes = ParkBoxes())
        _reward->Give(_needs->rewardEvents, nullptr, {.multiplier = boxes, .sourceType = "level_up"});
    // The round's time has to be taken here, because the calculator starts again from 0 when it
    // wakes in the first park of a new round.
    if (_needs->gameConfig.IsLastUniqueLevel(park))
        _needs->mapLeaderboardController.RegisterPlayerLoop(_needs->mapCyclePlaytimeCalculator.TimeOnCycle());
    _needs->mVibration.PlayVibro(VibroEvent::GameScreenButton, true);
    _needs->progressEvents.OnLevelFinish(park);
    if (park == 0) FirstLevelUp.Raise();
    stats.SetLevelNumber(park + 1);
    _needs->prefsManager.DeleteKey(PrefKeys::FirstSession); // the next park begins with its own money
    // Part of the same batch as the new number, so a player who quits during the loading still
    // gets the arrival at the next start.
    ParkArrival::Expect(_needs->prefsManager);
    // Raised after the number has been set, so listeners that ask the stats already get the next
    // park.
    _needs->mGame.LevelUpped.Raise();
    _needs->mLevelUpgrades.ClearSaves();
}
