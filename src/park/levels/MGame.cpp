/*
 * Brings a park to life and records when it is left. Wake raises BeforeGameLoading, makes the
 * level, prepares a first session and raises GameLoaded, then starts two routines: one for the
 * park's opening, one that keeps noting when it was last seen. Pause, loss of focus and
 * destruction all pass through OnLeft, which raises GamePaused and saves the exit time.
 */
#include "park/levels/MGame.h"

#include <spdlog/spdlog.h>

#include "analytics/events/ProgressEvents.h"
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
#include "park/saving/LevelStatsLoadSaver.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/time/FirstStart.h"
#include "saves/time/MAfkTimer.h"

static const ServiceKind<MGame> mGameKind;
static const AnswerOf<MGame> moneyAnswer("money", [](const MGame& game) { // nobody has loaded it before
    return game.In().container.Get<LevelStats>().Money.Get();
});
static const AnswerOf<MGame> starsAnswer("stars", [](const MGame& game) { return game.LevelStarsAmount.Get(); });
static const AnswerOf<MGame> starLevelAnswer("starLevel", [](const MGame& game) {
    return game.In().container.Get<LevelStats>().StarsLevel.Get();
});

void MGame::Construct(Application& application) {
    _application.Add(application.Paused.Subscribe([this](bool pauseStatus) { OnApplicationPause(pauseStatus); }));
    _application.Add(application.FocusChanged.Subscribe([this](bool hasFocus) {
        if (!hasFocus) OnLeft();
    }));
}

void MGame::Wake() {
    _needs->mBackMusic.Enable();
    BeforeGameLoading.Raise();
    // With no asset named, CurrentLevel is left as it is, and LevelNow throws for as long as that
    // is empty.
    if (!_needs->levelConfig._levelAssetReference.empty()) MakeLevel();
    CacheFirstSession();
    // In a first session the start money is still to come: AddStartMoney waits a frame, so
    // listeners find the balance without it.
    GameLoaded.Raise();
    StartRoutine("begin the visit", CheckForEvent());
    StartRoutine("last seen", SaveLastSeen());
}

// The loading screen and the music wait until the first park of a start has had its first step.
Task<> MGame::CheckForEvent() {
    // The flag is set before the wait, so a park that finds it set goes straight to the reset
    // below.
    if (!std::exchange(_needs->parkSession.hasBegunOnce, true)) {
        _needs->mBackMusic.StopCurrentTrack();
        co_await Frames{1};
        // On the way to another park the routine ends here: this one neither resumes the music,
        // nor raises BootstrapCanBeUnfaded, nor resets the key below.
        if (GoesOnElsewhere && GoesOnElsewhere()) co_return;
        _needs->mBackMusic.ResumeCurrentTrack();
        _needs->parkSession.BootstrapCanBeUnfaded.Raise();
    }
    _needs->prefsManager.SetInt(PrefKeys::LastAdditionalKeyType, 0);
}

void MGame::MakeLevel() {
    Object& made = _needs->templates.Instantiate(*_needs->mPrefabLoader.LoadedLevel, In().Root());
    made.SetActive(true);
    CurrentLevel.Set(made.Find<Level>());
    _needs->mPrefabLoader.UnloadUnusedLevels(_needs->levelConfig);
}

Level& MGame::LevelNow() const {
    if (Level* level = CurrentLevel.Get()) return *level;
    throw std::logic_error("the park was asked for its level, and has none yet");
}

void MGame::CacheFirstSession() {
    const PrefsManager::Batch together(_needs->prefsManager);
    // AddStartMoney writes this key a frame later, so a start cut short before then takes this
    // branch again.
    if (!_needs->prefsManager.HasKey(PrefKeys::FirstSession)) {
        In().tasks.Start("start money", _needs->parkSession.Token(), AddStartMoney());
        _needs->progressEvents.OnLevelStart(_needs->gameStats.LevelNumber());
        _needs->progressEvents.OnZoneUnlocked(0);
    }
    KeepFirstStart(_needs->prefsManager, _needs->clock);
}

// In one write with the note that the park has begun: killed at any moment, the player gets it once.
Task<> MGame::AddStartMoney() {
    co_await Frames{1};
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->levelStats.Money.Set(_needs->levelStats.Money.Get() +
                                 static_cast<double>(_needs->globalBuffStats.StartMoneyBuff.Get()));
    In().container.Get<LevelStatsLoadSaver>().Save();
    _needs->prefsManager.SetInt(PrefKeys::FirstSession, 1);
}

void MGame::Update() { GameTicked.Raise(Clock::UnscaledDeltaTime()); }

bool MGame::IsMaxStarLevel() const {
    // MaxIndex is one less than the number of thresholds: with five of them, star level 4 is the
    // highest.
    return LevelNow().LevelProgression()->StarsLevelTracker().MaxIndex() == _needs->levelStats.StarsLevel.Get();
}

void MGame::OnApplicationPause(bool pauseStatus) {
    spdlog::info(pauseStatus ? "paused" : "resumed");
    if (pauseStatus) {
        // Remembered so that a resume without a pause before it raises nothing. Regained focus
        // alone raises nothing either.
        _paused = true;
        OnLeft();
    } else if (std::exchange(_paused, false)) {
        spdlog::info("again");
        GameResumedAgain.Raise();
    }
}

void MGame::OnLeft() {
    // Listeners must bear repeats: lost focus and a pause may both come for one departure, and
    // destruction raises it again.
    GamePaused.Raise();
    _needs->mAfkTimer.SaveLevelExitTime(_needs->levelConfig.name);
}

// After a crash at most so much of the time played counts as time away.
Task<> MGame::SaveLastSeen() {
    for (;;) {
        co_await UnscaledSeconds{10};
        _needs->mAfkTimer.SaveLastSeen(_needs->levelConfig.name);
    }
}

void MGame::OnDestroy() {
    // Comes before End, so that listeners to GamePaused run and the exit time is saved before the
    // session is ended.
    OnLeft();
    _needs->parkSession.End();
}
