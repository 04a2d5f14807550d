/*
 * Runs one visit to a park, from loading its level to leaving it. Construct stores its needs,
 * builds the visitor factories and hooks up pause and focus. Wake then makes the level, records a
 * first session, raises the signals around the loading and starts the routine that uncovers the
 * first park. Afterwards Update passes on the unscaled frame time. Losing focus, pausing and being
 * destroyed lead to OnLeft, which clears the coins still in flight and saves the time of leaving.
 */
#include "park/game/MGame.h"

#include <spdlog/spdlog.h>

#include "analytics/MAnalytics.h"
#include "config/LevelConfig.h"
#include "core/audio/MBackMusic.h"
#include "core/scenes/MPrefabLoader.h"
#include "core/script/Answers.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/systems/ParkSession.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "engine/world/Application.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/StarsLevelTracker.h"
#include "park/visitors/VisitorFactories.h"
#include "rewards/RewardAnimator.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/time/MAfkTimer.h"
#include "saves/time/SavedTimes.h"
#include "ui/base/MUI.h"

static const ServiceKind<MGame> mGameKind;
static const AnswerOf<MGame> starsAnswer("stars", [](const MGame& game) { return game.LevelStarsAmount.Get(); });
static const AnswerOf<MGame> starLevelAnswer("starLevel", [](const MGame& game) {
    return game.In().container.Get<LevelStats>().StarsLevel.Get();
});

MGame::MGame() = default;
MGame::~MGame() = default;

void MGame::Construct(const LevelConfig& levelConfig, MAfkTimer& afkTimer, ParkSession& session, PrefsManager& prefs,
                      const GameStats& gameStats, LevelStats& levelStats, const GlobalBuffStats& globalBuffs,
                      Templates& templates, Application& application, const Clock& clock, MAnalytics& analytics,
                      MVisitorPool& visitorPool, const VisitorFactoryConfig& visitors, Random& random,
                      MPrefabLoader& mPrefabLoader, MBackMusic& mMusic) {
    _levelConfig = &levelConfig;
    _mAfkTimer = &afkTimer;
    _session = &session;
    _prefs = &prefs;
    _gameStats = &gameStats;
    _levelStats = &levelStats;
    _globalBuffs = &globalBuffs;
    _templates = &templates;
    _mPrefabLoader = &mPrefabLoader;
    _mMusic = &mMusic;
    _clock = &clock;
    _mAnalytics = &analytics;
    _visitorFactories = std::make_unique<BaseVisitorFactoryContainer>(
        VisitorFactoryNeeds{*this, In(), session, random, visitorPool, visitors});
    _application.Add(application.Paused.Subscribe([this](bool pauseStatus) { OnApplicationPause(pauseStatus); }));
    _application.Add(application.FocusChanged.Subscribe([this](bool hasFocus) {
        if (!hasFocus) OnLeft();
    }));
}

void MGame::Wake() {
    _mMusic->Enable();
    // Listeners to this signal still find no level; those to GameLoaded find it made, unless the
    // config names no asset.
    BeforeGameLoading.Raise();
    if (!_levelConfig->_levelAssetReference.empty()) MakeLevel();
    CacheFirstSession();
    GameLoaded.Raise();
    StartRoutine("begin the visit", CheckForEvent());
}

// The loading screen and the music wait until the first park of a start has had its first step.
Task<> MGame::CheckForEvent() {
    // exchange hands back the old flag, so this block runs for the first park of a session object,
    // and later parks go straight to the preference.
    if (!std::exchange(_session->hasBegunOnce, true)) {
        _mMusic->StopCurrentTrack();
        co_await Frames{1};
        _mMusic->ResumeCurrentTrack();
        _session->BootstrapCanBeUnfaded.Raise();
    }
    _prefs->SetInt(PrefKeys::LastAdditionalKeyType, 0);
}

void MGame::MakeLevel() {
    Object& made = _templates->Instantiate(*_mPrefabLoader->LoadedLevel, In().Root());
    // The level is active before CurrentLevel announces it, so listeners such as the camera glide
    // of SGameStart start with a level that is already running.
    made.SetActive(true);
    CurrentLevel.Set(made.Find<Level>());
    _mPrefabLoader->UnloadUnusedLevels(*_levelConfig);
}

void MGame::CacheFirstSession() {
    const PrefsManager::Batch together(*_prefs);
    if (!_prefs->HasKey(PrefKeys::FirstSession)) {
        In().tasks.Start("start money", _session->Token(), AddStartMoney());
        _prefs->SetInt(PrefKeys::FirstSession, 1);
        _mAnalytics->OnLevelStart(_gameStats->LevelNumber());
        _mAnalytics->OnZoneUnlocked(0);
    }
    if (!_prefs->HasKey(PrefKeys::FirstSessionDateTime)) SaveTime(*_prefs, *_clock, PrefKeys::FirstSessionDateTime);
}

Task<> MGame::AddStartMoney() {
    co_await Frames{1};
    // Adds to the balance instead of replacing it, so with 50 in hand and a buff of 100 the result
    // is 150.
    _levelStats->Money.Set(_levelStats->Money.Get() + static_cast<double>(_globalBuffs->StartMoneyBuff.Get()));
}

void MGame::Update() { GameTicked.Raise(Clock::UnscaledDeltaTime()); }

bool MGame::IsMaxStarLevel() const {
    // Call it only once a level is made, since CurrentLevel is dereferenced. With a MaxIndex of 4,
    // a StarsLevel of 4 answers true and 3 false.
    return CurrentLevel.Get()->LevelProgression()->StarsLevelTracker().MaxIndex() == _levelStats->StarsLevel.Get();
}

void MGame::OnApplicationPause(bool pauseStatus) {
    spdlog::info(pauseStatus ? "paused" : "resumed");
    // A resume counts only after a pause that was seen here; exchange clears the flag, so a second
    // resume in a row raises nothing.
    if (pauseStatus) {
        _paused = true;
        OnLeft();
    } else if (std::exchange(_paused, false)) {
        spdlog::info("again");
        GameResumedAgain.Raise();
    }
}

// Can run more than once for one departure, as focus loss and pause both lead here, so whatever
// listens to GamePaused has to bear repeats.
void MGame::OnLeft() {
    In().container.Get<MUI>().MoneyRewardAnimator().ForceClear(); // coins still in the air are the player's
    GamePaused.Raise();
    _mAfkTimer->SaveLevelExitTime(_levelConfig->name);
}

void MGame::OnDestroy() {
    OnLeft();
    _session->End();
}
