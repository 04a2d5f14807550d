/*
 * Makes pooled windows ready for use: Add injects each, lists it as free, and subscribes to its
 * signals.
 */
#include "ui/base/MPooledUI.h"

#include <algorithm>

#include "ui/base/BaseUI.h"

void MPooledUI::Construct(Templates& templates, Object& windowsContainer) {
    _source = &templates;
    _windowsContainer = &windowsContainer;
}

PoolableWindow& MPooledUI::Add(PoolableWindow& window) {
    window.Owner().Inject();
    _windowsPool.push_back(&window);
    _allPooledWindows.push_back(&window);
    _lifetime.Add(window.PooledOpened.Subscribe([this](Window* opened) {
        // Walks a copy, so that windows added while others close can't upset the loop.
        for (PoolableWindow* other : std::vector(_allPooledWindows))
            if (other != opened) other->Close();
        WindowOpened.Raise(opened);
    }));
    _lifetime.Add(window.PooledClosed.Subscribe([this, &window](Window*) {
        // A window may close while it is still listed as free, and gets no second entry.
        if (std::find(_windowsPool.begin(), _windowsPool.end(), &window) == _windowsPool.end())
            _windowsPool.push_back(&window);
    }));
    _lifetime.Add(window.BaseOpened.Subscribe([](Window* opened) { BaseUI::SetAsLastSibling(*opened); }));
    _lifetime.Add(window.Closed.Subscribe([](Window* closed) { BaseUI::SetAsFirstSibling(*closed); }));
    return window;
}
