#pragma once
#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Button.h"
#include "meta/road/window/IdleRunningAccelerationButton.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/street/BossRunningController.h"
#include "saves/PrefsManager.h"
#include "ui/base/BaseUI.h"

// A rich player who knows Wharf Street, beside his park.
struct VisitedStreet : testing::Test {
    GrownPark park{1, 5};
    Process& everything = park.game->process;

    VisitedStreet() {
        for (const char* lesson : {"IdleRunningTutorial_IsEnded", "BossFightTutorial_IsEnded",
                                   "ResearchCenterTutorial_IsEnded", "MetaInventoryTutorial_IsEnded"})
            Get<PrefsManager>().SetInt(lesson, 1);
        Get<MSceneLoader>().LoadScene(SceneIndices::Meta, {.sceneMode = SceneMode::Additive});
        park.Run(1);
        Street().Get<BossRunningController>().GoToIdle();
        Get<LevelStats>().Money.Set(1e9);
    }
    template <class T>
    T& Get() {
        return everything.container.Get<T>();
    }
    Container& Street() { return everything.scenes.Find("Meta")->container; }
    template <class T>
    T& Window() {
        return Street().Get<BaseUI>().GetWindow<T>();
    }
    Button& DashButton() { return *Window<IdleRunningScreen>().AccelerationButton()._button; }
    void Dash(int times) {
        for (int i = 0; i < times; ++i) {
            DashButton().Click();
            park.Run(1.5);
        }
    }
};
