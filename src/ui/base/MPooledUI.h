/*
 * Lends out windows by class and makes new ones when none is free. GetPooledWindow takes a window
 * off the free list, and its PooledClosed signal puts it back; the list of all windows keeps it
 * throughout. Construct must come first, since it sets the templates' source and the container.
 */
#pragma once
#include <stdexcept>
#include <vector>

#include "engine/content/Templates.h"
#include "ui/base/PoolableWindow.h"

// Windows made from templates, as many as are needed: one for each station. Opening one closes the others.
class MPooledUI {
public:
    std::vector<TemplateOf<PoolableWindow>> _templates;

    Signal<Window*> WindowOpened; // any of them

    void Construct(Templates& templates, Object& windowsContainer);

    template <class T>
    T& GetPooledWindow() { // a free one, which comes back when it says PooledClosed
        // The cast also accepts a class derived from T, so a free window of such a class may be
        // handed out.
        T* free = FirstOf<T>(_windowsPool);
        if (!free) free = &AddWindowToPool<T>();
        std::erase(_windowsPool, free);
        return *free;
    }
    template <class T>
    T& GetNewPooledWindow() { // for whoever keeps it
        return AddWindowToPool<T>();
    }
    template <class T>
    std::vector<T*> GetAllPooledWindow() const { // free or not
        // In the order in which they were made, as a list of its own that the caller may keep.
        std::vector<T*> all;
        for (PoolableWindow* window : _allPooledWindows)
            if (auto* one = dynamic_cast<T*>(window)) all.push_back(one);
        return all;
    }
    template <class T>
    void CloseWindows() {
        for (T* window : GetAllPooledWindow<T>()) window->Close();
    }
    const std::vector<PoolableWindow*>& AllPooledWindows() const { return _allPooledWindows; }

private:
    template <class T>
    static T* FirstOf(const std::vector<PoolableWindow*>& windows) {
        for (PoolableWindow* window : windows)
            if (auto* one = dynamic_cast<T*>(window)) return one;
        return nullptr;
    }
    template <class T>
    T& AddWindowToPool() {
        for (const TemplateOf<PoolableWindow>& from : _templates) {
            const json::value* components = from.it->description.if_contains("components");
            // The first template whose components name exactly T is taken, and the static_cast
            // relies on this. The components must be a JSON object, as get_object doesn't check.
            if (components && components->get_object().contains(KindName<T>()))
                return static_cast<T&>(Add(_source->Instantiate(from, *_windowsContainer)));
        }
        throw std::invalid_argument("no template for a " + KindName<T>());
    }
    PoolableWindow& Add(PoolableWindow& window);

    // Null until Construct, like the container.
    Templates* _source = nullptr;
    Object* _windowsContainer = nullptr;
    std::vector<PoolableWindow*> _windowsPool; // free
    std::vector<PoolableWindow*> _allPooledWindows;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(MPooledUI, (), (_templates))
