#pragma once
#include <string_view>
#include <vector>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Math.h"

class BaseTutorial;
class BaseUI;
class FadeScreen;
class Interface;
class Scene;

// Looks after the lessons that play in a scene, so that none shuts the player in (a softlock): one that leads nowhere
// any more ends, with an error in the log.
class LessonGuard {
public:
    static constexpr double Patience = 3; // seconds of game time that a lesson may lead nowhere

    LessonGuard(Scene& scene, const BaseUI& ui, const Interface& interface);

    // While a lesson holds something. Ways that lead elsewhere rest meanwhile, such as the plus beside the gems.
    const Reactive<bool>& IsLessonOn() const { return _isLessonOn; }

    void Watch(BaseTutorial& lesson);
    void Leave(const BaseTutorial& lesson);
    void Step(double seconds);

private:
    std::string_view WhatIsWrong(); // nothing: the player can go on
    bool CanUseWhatIsLit() const;
    bool IsSomethingToSee();
    bool HasCameraMoved();

    Scene& _scene;
    const BaseUI& _ui;
    const Interface& _interface;
    const FadeScreen& _light;
    std::vector<BaseTutorial*> _lessons;
    Reactive<bool> _isLessonOn{false};
    double _sinceLook = 0, _wrongFor = 0; // seconds
    Mat4 _view{1};                        // at the last look
};
