#include "ui/base/WindowLoaderModule.h"

#include <spdlog/spdlog.h>

#include "ui/base/BaseUI.h"

void WindowLoaderModule::Construct(Templates& templates, BaseUI& ui) {
    _templates = &templates;
    _baseUI = &ui;
}

void WindowLoaderModule::PreloadWindow(const std::string& type) {
    if (_windows.contains(type)) return;
    const auto asset = _assets.find(type);
    if (asset == _assets.end()) {
        spdlog::error("Window missing for type {}!", type);
        return;
    }
    Window& window = _templates->Instantiate(asset->second, *_windowsParent);
    window.Owner().Inject();
    _windows[type] = window;
    _baseUI->SubscribeWindow(window);
    WindowLoaded.Raise(&window);
}

Window& WindowLoaderModule::GetWindow(const std::string& type) {
    _leaving[type].Cancel();
    PreloadWindow(type);
    return *_windows.at(type);
}

void WindowLoaderModule::UnloadWindow(const std::string& type, float delay) {
    if (!_windows.contains(type)) return;
    _leaving[type].Cancel();
    _leaving[type] = CancelSource(_baseUI->In().life.Token());
    _baseUI->In().tasks.Start("unload a window", _leaving[type].Token(), UnloadAfter(type, delay));
}

Task<> WindowLoaderModule::UnloadAfter(std::string type, float delay) {
    co_await Seconds{delay};
    Unload(type);
}

void WindowLoaderModule::Unload(const std::string& type) {
    const auto entry = _windows.find(type);
    if (entry == _windows.end()) return;
    entry->second->Close(); // who waits for its end, such as the queue, would wait for ever
    WindowUnloaded.Raise(entry->second.Get());
    entry->second->Owner().Destroy();
    _windows.erase(entry);
}

std::vector<Window*> WindowLoaderModule::AllLoadedWindows() const {
    std::vector<Window*> all;
    for (const auto& [type, window] : _windows) all.push_back(window.Get());
    return all;
}
