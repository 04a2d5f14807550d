/*
 * Finds the windows below one container, files each under its exact class, and opens, closes and
 * orders them by that record. Construct must run before Wake, which looks up EmptyWindow there.
 * The signals of each window then drive the rest: opening and closing move it among its siblings
 * and keep the list of reward targets current.
 */
#include "ui/base/BaseUI.h"

#include <algorithm>

#include "engine/widgets/Canvas.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/IAnimatorTarget.h"

void BaseUI::Construct(Templates& templates) {
    _windowLoaderModule.Construct(templates, *this);
    for (Window* window : _windowsContainer->FindAllBelow<Window>()) {
        // typeid gives the class of the object itself, so a window is found by that class and not
        // by a base of it.
        if (!_windows.emplace(typeid(*window), window).second)
            throw std::logic_error("there are two windows of the kind of " + window->Owner().name);
        _inOrder.push_back(window);
        SubscribeWindow(*window);
    }
}

void BaseUI::Wake() { ShowWindow<EmptyWindow>(); }

Window& BaseUI::Registered(std::type_index type) const {
    const auto found = _windows.find(type);
    if (found == _windows.end())
        throw std::out_of_range("no " + boost::core::demangle(type.name()) +
                                " is among the windows here: a park's stand in assets/windows/ParkUI.json");
    return *found->second;
}

void BaseUI::CloseAllWindows() {
    // AllWindows is virtual, so MUI's pooled windows are closed too. The list holds copies, which
    // closing can't disturb.
    for (const auto& windows : {AllWindows(), _windowLoaderModule.AllLoadedWindows()})
        for (Window* window : windows) window->Close();
}

IAnimatorTarget* BaseUI::AnimatorTarget() const {
    return _animatorTargets.empty() ? dynamic_cast<IAnimatorTarget*>(MainScreen()) : _animatorTargets.back();
}

void BaseUI::SubscribeWindow(Window& window) {
    _lifetime.Add(window.BaseOpened.Subscribe([](Window* opened) { SetAsLastSibling(*opened); }));
    _lifetime.Add(window.Closed.Subscribe([](Window* closed) { SetAsFirstSibling(*closed); }));
    auto* target = dynamic_cast<IAnimatorTarget*>(&window);
    if (!target) return;
    _lifetime.Add(window.BaseOpened.Subscribe([this, target](Window*) { _animatorTargets.push_back(target); }));
    // Erases every entry of this target, however often it was opened.
    _lifetime.Add(window.Closing.Subscribe([this, target] { std::erase(_animatorTargets, target); }));
}

void BaseUI::SetAsLastSibling(Window& window) {
    window.Owner().SetPlaceAmongSiblings(window.Owner().Parent()->Children().size() - 1);
}

void BaseUI::SetAsFirstSibling(Window& window) { window.Owner().SetPlaceAmongSiblings(0); }

Vec2 BaseUI::ScaledRectSize() const { return _canvas->Owner().Find<Rect>()->Size(); }

// The middle of the screen becomes zero: 0.75 across a canvas 1000 units wide gives 250.
Vec2 BaseUI::ViewportToCanvasPositionCentred(Vec2 viewport) const { return (viewport - 0.5f) * ScaledRectSize(); }

Vec2 BaseUI::GetUIPositionCentred(Vec3 widget) const { return Vec2(_canvas->Owner().ToLocal(widget)); }

Vec2 BaseUI::GetUIPositionCentred(const Camera& camera, Vec3 world, bool clamp01) const {
    // Units times the scale are pixels, in which the camera answers.
    const Vec2 pixels = ScaledRectSize() * _canvas->Scale();
    const Vec2 viewport = camera.WorldToScreen(world) / pixels;
    return ViewportToCanvasPositionCentred(clamp01 ? glm::clamp(viewport, 0.f, 1.f) : viewport);
}
