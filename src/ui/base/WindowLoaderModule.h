#pragma once
#include <map>
#include <string>

#include "engine/content/Templates.h"
#include "engine/frame/CancelToken.h"
#include "engine/reactive/Signal.h"

class BaseUI;
class Window;

// Makes windows when they are first needed, and removes them when they are not needed for some time.
class WindowLoaderModule {
public:
    std::map<std::string, TemplateOf<Window>> _assets; // by the name of their kind
    Ref<Object> _windowsParent;

    Signal<Window*> WindowLoaded;
    Signal<Window*> WindowUnloaded; // it is about to go

    void Construct(Templates& templates, BaseUI& ui);

    Window& GetWindow(const std::string& type); // not opened yet; throws when there is none of the kind
    void PreloadWindow(const std::string& type);
    void UnloadWindow(const std::string& type, float delay); // seconds of game time
    std::vector<Window*> AllLoadedWindows() const;

private:
    Task<> UnloadAfter(std::string type, float delay);
    void Unload(const std::string& type);

    Templates* _templates = nullptr;
    BaseUI* _baseUI = nullptr;
    std::map<std::string, Ref<Window>> _windows;
    std::map<std::string, CancelSource> _leaving; // who asks for one of these again keeps it
};
BOOST_DESCRIBE_STRUCT(WindowLoaderModule, (), (_assets, _windowsParent))
