/*
 * Passes the event's states on to subscribers and changes scenes for both sides of the event.
 */
#include "candyshop/event/MCandyShopEvent.h"

#include "core/scenes/MSceneLoader.h"
#include "ui/base/MUI.h"

void MCandyShopEvent::Follow(std::function<void(ChallengeEventState)> onStateChanged) {
    if (IsSwitchedOn()) _lifetimeDisposables.Add(Timer().CurrentEventState().Subscribe(std::move(onStateChanged)));
}

void MCandyShopEvent::TravelTo(SceneIndices scene) {
    MSceneLoader& loader = _needs->mSceneLoader; // outlives this scene
    // The last callback holds the loader and not this, which may be gone with its scene by then.
    loader.LoadScene(scene, {.onFadeInCompleted = [this] { _needs->mUI.CloseAllWindows(); },
                             .onTransitionComplete = [&loader] { loader.HideScreen(); }});
}
