/*
 * Runs changes of scene one after another behind a cover. LoadScene queues a change and starts
 * ChangeInTurn unless it is running already; that hands each entry to Load, which fades, has
 * MPrefabLoader read the level, lets SceneList make the scene and then tells those who wait.
 * HideScreen takes the cover away, called by a callback or in the end by GuardCover. _changes ties
 * these together: its first entry stays until the scene is there, and HideScreen does nothing
 * before it is empty.
 */
#include "core/scenes/MSceneLoader.h"

#include <algorithm>

#include "core/scenes/MPrefabLoader.h"
#include "core/scenes/SceneCover.h"
#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/WidgetMotion.h"

static const ServiceKind<MSceneLoader> mSceneLoaderKind;

void MSceneLoader::Construct(Templates& templates) {
    Object& cover = templates.Instantiate("start/Cover", _needs->sceneList.Kept().Root());
    cover.Inject();
    _cover = cover.Find<SceneCover>();
}

bool MSceneLoader::IsLeaving() const {
    return std::ranges::any_of(_changes, [](const Asked& a) { return a.change.sceneMode == SceneMode::Single; });
}

MSceneLoader::Hold MSceneLoader::HoldScene() {
    // A second caller shares the living hold, so IsHeld turns false only when the last copy is
    // gone. The char carries no meaning; it just gives the pointer something to own.
    Hold hold = _hold.lock();
    if (!hold) _hold = hold = std::make_shared<char>();
    return hold;
}

void MSceneLoader::LoadScene(SceneIndices index, SceneChange change) {
    if (IsLeaving()) return;
    if (change.sceneMode == SceneMode::Single && change.reloadScene) _needs->parkSession.GameDisposable.Clear();
    const bool isLeaving = change.sceneMode == SceneMode::Single;
    _changes.push_back({index, std::move(change)});
    // Raised after the push, so that whoever listens already finds IsLeaving true.
    if (isLeaving) _needs->parkSession.Leaving.Raise();
    if (std::exchange(_isChanging, true)) return;
    _needs->scenes.tasks.Start("change the scene", _needs->scenes.life.Token(), ChangeInTurn());
}

// What goes wrong there must not leave the player behind the cover.
static void Tell(const std::function<void()>& waiting) {
    try {
        if (waiting) waiting();
    } catch (const std::exception& failure) {
        LogFailure("a change of scene", failure);
    }
}

Task<> MSceneLoader::ChangeInTurn() {
    while (!_changes.empty()) co_await Load(_changes.front());
    _isChanging = false;
}

Task<> MSceneLoader::Load(Asked asked) {
    // These refer to the coroutine's own copy, so they stay valid after pop_front below.
    const auto& [index, change] = asked;
    _hidden = false;
    _hiddenSource.Cancel();
    _hiddenSource = CancelSource(_needs->scenes.life.Token());
    _cover->Owner().SetActive(true);
    // Skipped only when a fade in was asked for and the cover is already opaque, as when changes
    // follow each other closely.
    if (!change.fade || _cover->_fader->_alpha < 1) co_await FadeIn(change.fade).AsTask().Outcome();
    Tell(change.onFadeInCompleted);
    if (change.reloadScene || !_needs->sceneList.IsLoaded(index)) {
        if (change.sceneMode == SceneMode::Single) _needs->mPrefabLoader.PreLoadNextLevel(index == SceneIndices::Event);
        // After a Single change this waits for the level just asked for; an additive one goes on
        // with the level that is already there. A hold stops either.
        co_await Until{[this] { return _needs->mPrefabLoader.LoadedLevel != nullptr && !IsHeld(); }};
        co_await _needs->sceneList.Load(index, change.sceneMode);
    }
    // Has to come before the callback: the default one calls HideScreen, which returns at once
    // while an entry is left.
    _changes.pop_front();
    SceneLoaded.Raise(index);
    Tell(change.onTransitionComplete);
    _needs->scenes.tasks.Start("uncover the scene", _hiddenSource.Token(), GuardCover());
}

Task<> MSceneLoader::GuardCover() {
    co_await Seconds{LongestCover};
    // Does nothing when somebody has called HideScreen in time. The next Load cancels this guard,
    // so it can't uncover a later change.
    if (!_hidden && IsCovered()) HideScreen();
}

bool MSceneLoader::IsCovered() const { return _cover->_fader->_alpha > 0.1f; }

void MSceneLoader::LoadNextLevel(std::function<void()> onFadeInCompleted, std::function<void()> onTransitionComplete) {
    if (!onTransitionComplete) onTransitionComplete = [this] { HideScreen(); };
    LoadScene(SceneIndices::Main, {.reloadScene = true,
                                   .onFadeInCompleted = std::move(onFadeInCompleted),
                                   .onTransitionComplete = std::move(onTransitionComplete)});
}

void MSceneLoader::ReloadActivePark() {
    const bool isEvent = _needs->sceneList.Active() == SceneIndices::Event;
    LoadScene(isEvent ? SceneIndices::Event : SceneIndices::Main,
              {.reloadScene = true, .onTransitionComplete = [this] { HideScreen(); }});
}

void MSceneLoader::HideScreen() {
    // The queue is looked at first, so a call that comes too early doesn't use up the one that
    // _hidden allows for each change.
    if (!_changes.empty() || std::exchange(_hidden, true)) return;
    FadeIn(false).Then([this] { _cover->Owner().SetActive(false); });
}

Tween MSceneLoader::FadeIn(bool fade) {
    // Ends a fade still under way, so that two don't pull at the same alpha.
    _fading.Kill();
    _fading = FadeTo(_needs->tweens, *_cover->_fader, fade ? 1.f : 0.f, static_cast<double>(_cover->_fadeTime))
                  .Unscaled(); // a lesson or an ad may have stopped the time
    return _fading;
}
