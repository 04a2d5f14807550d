#pragma once
#include "engine/scene/Container.h"
#include "engine/scene/Scene.h"

namespace object_detail {
// A class that forbids updates by a final, empty one says so with `static constexpr bool HasNoUpdate = true;`.
template <class T>
concept HasOwnUpdate = !requires { T::HasNoUpdate; } && !std::is_same_v<decltype(&T::Update), void (Component::*)()>;
template <class T>
concept HasOwnLateUpdate = !std::is_same_v<decltype(&T::LateUpdate), void (Component::*)()>;
} // namespace object_detail

template <class T>
T& Object::Add() {
    auto made = std::make_unique<T>();
    T& added = *made;
    Component& component = added;
    component._updates = object_detail::HasOwnUpdate<T>;
    component._updatesLate = object_detail::HasOwnLateUpdate<T>;
    if constexpr (requires { T::IsCamera; }) component._isCamera = T::IsCamera;
    component._inject = [](Container& container, Component& c) { container.Inject(static_cast<T&>(c)); };
    if constexpr (requires { typename T::ListedAs; })
        component._list = [](Scene& scene, Component& c, bool listed) {
            scene.template SetListed<typename T::ListedAs>(static_cast<T&>(c), listed);
        };
    Adopt(std::move(made));
    return added;
}

template <class T>
T* Object::Find() const {
    for (const auto& component : _components)
        if (auto* found = dynamic_cast<T*>(component.get())) return found;
    return nullptr;
}

template <class T>
T* Object::FindBelow() const {
    if (T* here = Find<T>()) return here;
    for (const auto& child : _children)
        if (T* below = child->FindBelow<T>()) return below;
    return nullptr;
}

template <class T>
T* Object::FindAbove() const {
    for (const Object* o = this; o; o = o->_parent)
        if (T* found = o->Find<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> Object::FindAllBelow() const {
    std::vector<T*> all;
    for (const auto& component : _components)
        if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    for (const auto& child : _children) {
        const auto below = child->FindAllBelow<T>();
        all.insert(all.end(), below.begin(), below.end());
    }
    return all;
}
