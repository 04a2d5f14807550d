#pragma once
#include <map>

#include "engine/content/Templates.h"
#include "engine/frame/CancelToken.h"
#include "engine/reactive/Signal.h"
#include "ui/base/WindowType.h"

class BaseUI;
class Window;

// Makes windows when they are first needed, and removes them when they are not needed for some time.
class WindowLoaderModule {
public:
    std::map<WindowType, TemplateOf<Window>> _assets;
    Ref<Object> _windowsParent;

    Signal<Window*> WindowLoaded;
    Signal<Window*> WindowUnloaded; // it is about to go

    void Construct(Templates& templates, BaseUI& ui);

    Window& GetWindow(WindowType type); // not opened yet; throws when there is none of the kind
    void PreloadWindow(WindowType type);
    void UnloadWindow(WindowType type, float delay); // seconds of game time
    std::vector<Window*> AllLoadedWindows() const;

private:
    Task<> UnloadAfter(WindowType type, float delay);
    void Unload(WindowType type);

    Templates* _templates = nullptr;
    BaseUI* _baseUI = nullptr;
    std::map<WindowType, Ref<Window>> _windows;
    std::map<WindowType, CancelSource> _leaving; // who asks for one of these again keeps it
};
BOOST_DESCRIBE_STRUCT(WindowLoaderModule, (), (_assets, _windowsParent))
