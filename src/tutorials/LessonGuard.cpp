/*
 * Ends lessons that leave the player stuck. BaseTutorial enters a lesson through Watch when it
 * takes hold of something and removes it through Leave when it gives that back. Step looks every
 * so often whether the player can still do or see something, and adds up how long the answer has
 * been no. Once that reaches the limit, all watched lessons are ended, which gives back what they
 * hold.
 */
#include "tutorials/LessonGuard.h"

#include <algorithm>
#include <boost/core/demangle.hpp>

#include <spdlog/spdlog.h>

#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/Rect.h"
#include "engine/world/camera/Camera.h"
#include "tutorials/BaseTutorial.h"
#include "ui/base/BaseUI.h"
#include "ui/base/EmptyWindow.h"
#include "ui/fade/FadeScreen.h"

static constexpr double LooksEach = 0.5; // seconds

LessonGuard::LessonGuard(Scene& scene, const BaseUI& ui, const Interface& interface)
    : _scene(scene), _ui(ui), _interface(interface), _light(ui.GetWindow<FadeScreen>()) {}

void LessonGuard::Watch(BaseTutorial& lesson) {
    // A lesson may hold several things but stands here once, so a single Leave removes it.
    if (std::ranges::count(_lessons, &lesson) == 0) _lessons.push_back(&lesson);
    // Whenever a lesson takes something, the patience starts over for all of them.
    _sinceLook = _wrongFor = 0;
    _isLessonOn.Set(true);
}

void LessonGuard::Leave(const BaseTutorial& lesson) {
    std::erase(_lessons, &lesson);
    _isLessonOn.Set(!_lessons.empty());
}

void LessonGuard::Step(double seconds) {
    // Time gathers until a look is due: with steps of 0.2 seconds it comes at the third, and 0.6
    // is what counts as passed.
    if (_lessons.empty() || (_sinceLook += seconds) < LooksEach) return;
    const double passed = std::exchange(_sinceLook, 0);
    const std::string_view wrong = WhatIsWrong();
    // A single good look wipes out the bad time gathered so far.
    _wrongFor = wrong.empty() ? 0 : _wrongFor + passed;
    if (_wrongFor < Patience) return;
    // Goes through a copy, because End leads to Leave, which erases from the list itself.
    for (BaseTutorial* lesson : std::vector(_lessons)) {
        spdlog::error("the lesson {} ends, as {}", boost::core::demangle(typeid(*lesson).name()), wrong);
        lesson->End();
    }
}

std::string_view LessonGuard::WhatIsWrong() {
    // While the light is on, only what it lights is judged; the camera, the arrows and other
    // windows don't count.
    if (_light.IsOpened.Get() && !_light.IsFadingAway()) return CanUseWhatIsLit() ? "" : "what it lights can't be used";
    return IsSomethingToSee() ? "" : "it shows nothing";
}

// What stands before the dark has to be answered first.
bool LessonGuard::CanUseWhatIsLit() const {
    const Object* lit = _light.Target();
    if (!lit || !lit->IsActive()) return false;
    const Object& dark = _light.Owner();
    // An open window that is a later sibling of the dark lies in front of it and can be used, so
    // the lesson isn't stuck.
    for (const Window* window : _ui.AllWindows())
        if (window->IsOpened.Get() && window->Owner().Parent() == dark.Parent() &&
            window->Owner().PlaceAmongSiblings() > dark.PlaceAmongSiblings())
            return true;

    const auto isUsableAt = [this](Vec2 place) {
        // Anything else that takes the touch there, or nothing at all, gives null and counts as
        // not usable.
        const auto* button = dynamic_cast<const Button*>(_interface.TouchedAt(place).target);
        return button && button->IsUsable();
    };
    const Vec2 place = _light.LitPlace();
    if (!dark.Find<Rect>()->Contains(place)) return false;
    // In the park the lit place may have no button: it is enough that no part of the interface
    // lies over it.
    if (isUsableAt(place) || (_light.IsInPark() && !_interface.TouchedAt(place).object)) return true;
    // The lit object may be larger than its buttons, so the middle of each button below it is
    // tried too.
    return std::ranges::any_of(lit->FindAllBelow<Button>(), [&](const Button* button) {
        return isUsableAt(button->Owner().Find<Rect>()->MiddleOnScreen());
    });
}

// Where the main screen isn't there something else has the player's eye, such as a flight over a new park.
bool LessonGuard::IsSomethingToSee() {
    const Window* screen = _ui.MainScreen();
    // The camera is asked first, so that its view is remembered at each of these looks and never
    // skipped by an earlier yes.
    return HasCameraMoved() || (screen && !screen->IsOpened.Get()) ||
           std::ranges::any_of(_lessons, &BaseTutorial::IsPointing) ||
           std::ranges::any_of(_ui.AllWindows(), [screen](const Window* window) {
               // Neither the main screen nor an EmptyWindow counts as something to see.
               return window->IsOpened.Get() && window != screen && !dynamic_cast<const EmptyWindow*>(window);
           });
}

bool LessonGuard::HasCameraMoved() {
    const auto& cameras = _scene.All<Camera>();
    const Mat4 view = cameras.empty() ? Mat4(1) : cameras.back()->ViewProjection();
    // Stores the new view and compares it with the one from the last such look. Without a camera
    // the view is the identity, so two looks in a row without one count as no movement.
    return std::exchange(_view, view) != view;
}
