#pragma once
#include <map>
#include <stdexcept>
#include <typeindex>
#include <vector>

#include "engine/content/Read.h"
#include "engine/scene/Object.h"
#include "ui/base/Window.h"
#include "ui/base/WindowLoaderModule.h"

class Camera;
class Canvas;
class FlyingElementsCanvas;
class IAnimatorTarget;
class Rect;

// Root of the interface of a scene. Knows its windows by their classes, keeps the one that opened last in front, and
// says to which of them rewards fly.
class BaseUI : public Component {
public:
    static constexpr bool IsPerScene = true;

    Ref<Object> _windowsContainer; // the windows of the scene
    Ref<Canvas> _canvas;
    Ref<FlyingElementsCanvas> _flyingElementsCanvas;
    Ref<Window> _mainScreen; // there while no other is; rewards fly to it unless another asks for them
    WindowLoaderModule _windowLoaderModule;

    Signal<> Destroyed;

    void Construct(Templates& templates);
    static constexpr auto Inject = &BaseUI::Construct;
    void Wake() override; // with none open but the empty one
    void OnDestroy() override { Destroyed.Raise(); }

    template <class T>
    T& GetWindow() const {
        return static_cast<T&>(Registered(typeid(T)));
    }
    template <class T>
    void ShowWindow() {
        Registered(typeid(T)).Open();
    }
    template <class T>
    void ShowWindowByFade() {
        Registered(typeid(T)).OpenByFade();
    }
    template <class T>
    void CloseWindow() {
        Registered(typeid(T)).Close();
    }
    template <class T>
    void CloseWindowByFade() {
        Registered(typeid(T)).CloseByFade();
    }
    void CloseAllWindows();

    Window* MainScreen() const { return _mainScreen.Get(); } // none: the scene needs none
    void ShowMainScreen() { _mainScreen->Open(); }
    void CloseMainScreen() { _mainScreen->Close(); }

    IAnimatorTarget* AnimatorTarget() const; // where rewards fly now
    virtual std::vector<Window*> AllWindows() const { return _inOrder; }

    void SubscribeWindow(Window& window); // opened, it comes to the front; closed, it goes to the back
    static void SetAsLastSibling(Window& window);
    static void SetAsFirstSibling(Window& window);

    // Places on the canvas, in units from its middle. Of a widget, its position is a place on the screen already.
    Vec2 GetUIPositionCentred(Vec3 widget) const;
    Vec2 GetUIPositionCentred(const Camera& camera, Vec3 world, bool clamp01 = false) const;
    Vec2 ViewportToCanvasPositionCentred(Vec2 viewport) const;
    Vec2 ScaledRectSize() const; // of the canvas, in units
    FlyingElementsCanvas& FlyingElements() const { return *_flyingElementsCanvas; }

private:
    Window& Registered(std::type_index type) const;

    std::map<std::type_index, Window*> _windows;
    std::vector<Window*> _inOrder;                  // as they stood in the scene
    std::vector<IAnimatorTarget*> _animatorTargets; // the last counts
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BaseUI, (), (_windowsContainer, _canvas, _flyingElementsCanvas, _mainScreen, _windowLoaderModule))
