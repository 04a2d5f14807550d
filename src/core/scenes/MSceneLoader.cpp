#include "core/scenes/MSceneLoader.h"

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

void MSceneLoader::LoadScene(SceneIndices index, SceneChange change) {
    if (change.sceneMode == SceneMode::Single && change.reloadScene) _needs->parkSession.GameDisposable.Clear();
    _hidden = false;
    _hiddenSource.Cancel();
    _hiddenSource = CancelSource(_needs->scenes.life.Token());
    _cover->Owner().SetActive(true);
    _needs->scenes.tasks.Start("change the scene", _needs->scenes.life.Token(), Load(index, std::move(change)));
}

// Each change goes its own way to the end, also when the next one begins meanwhile: somebody waits for it.
Task<> MSceneLoader::Load(SceneIndices index, SceneChange change) {
    co_await FadeIn(change.fade).AsTask().Outcome();
    if (change.onFadeInCompleted) change.onFadeInCompleted();
    if (change.reloadScene || !_needs->sceneList.IsLoaded(index)) {
        co_await Until{[this] { return _needs->mPrefabLoader.LoadedLevel != nullptr; }};
        co_await _needs->sceneList.Load(index, change.sceneMode);
    }
    SceneLoaded.Raise(index);
    if (change.onTransitionComplete) change.onTransitionComplete();
    _needs->scenes.tasks.Start("uncover the scene", _hiddenSource.Token(), GuardCover());
}

Task<> MSceneLoader::GuardCover() {
    co_await Seconds{LongestCover};
    if (!_hidden && IsCovered()) HideScreen();
}

bool MSceneLoader::IsCovered() const { return _cover->_fader->_alpha > 0.1f; }

void MSceneLoader::LoadNextLevel(std::function<void()> onFadeInCompleted, std::function<void()> onTransitionComplete) {
    if (!onTransitionComplete) onTransitionComplete = [this] { HideScreen(); };
    _needs->mPrefabLoader.PreLoadNextLevel(false);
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
    if (std::exchange(_hidden, true)) return;
    FadeIn(false).Then([this] { _cover->Owner().SetActive(false); });
}

Tween MSceneLoader::FadeIn(bool fade) {
    _fading.Kill();
    _fading = FadeTo(_needs->tweens, *_cover->_fader, fade ? 1.f : 0.f, static_cast<double>(_cover->_fadeTime));
    return _fading;
}
