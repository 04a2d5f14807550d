#include "candyshop/event/MCandyShopEvent.h"

#include <utility>

#include "core/scenes/MPrefabLoader.h"
#include "core/scenes/MSceneLoader.h"
#include "ui/base/MUI.h"

void MCandyShopEvent::Follow(std::function<void(ChallengeEventState)> onStateChanged) {
    if (IsSwitchedOn()) _lifetimeDisposables.Add(Timer().CurrentEventState().Subscribe(std::move(onStateChanged)));
}

void MCandyShopEvent::TravelTo(SceneIndices scene) {
    if (std::exchange(_isOnTheWay, true)) return; // tapped twice
    _needs->mPrefabLoader.PreLoadNextLevel(scene == SceneIndices::Event);
    MSceneLoader& loader = _needs->mSceneLoader; // outlives this scene
    loader.LoadScene(scene, {.onFadeInCompleted = [this] { _needs->mUI.CloseAllWindows(); },
                             .onTransitionComplete = [&loader] { loader.HideScreen(); }});
}
