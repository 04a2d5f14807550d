#include "candyshop/event/MCandyShopEvent.h"

#include "candyshop/quests/CandyShopQuests.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/scene/Scene.h"
#include "ui/base/MUI.h"

void MCandyShopEvent::Follow(std::function<void(ChallengeEventState)> onStateChanged) {
    if (IsSwitchedOn()) _lifetimeDisposables.Add(Timer().CurrentEventState().Subscribe(std::move(onStateChanged)));
}

// They follow this event, and are made after it.
int MCandyShopEvent::Reached() const { return In().container.Get<CandyShopQuests>().CompletedAmount(); }

void MCandyShopEvent::TravelTo(SceneIndices scene) {
    MSceneLoader& loader = _needs->mSceneLoader; // outlives this scene
    loader.LoadScene(scene, {.onFadeInCompleted = [this] { _needs->mUI.CloseAllWindows(); },
                             .onTransitionComplete = [&loader] { loader.HideScreen(); }});
}
