/*
 * Runs the steps of a scene and keeps the lists of components that take part in them. Activated
 * puts a component in the waiting list; BeginStep fixes how many of those are due, and RunStarts
 * then starts them and enters them for updates. Deactivated only empties places, so a list can be
 * walked meanwhile, and RunDestroys closes the gaps after taking down what was queued.
 */
#include "engine/scene/Scene.h"

#include <algorithm>

#include "engine/scene/Object.h"

namespace {

// A standard exception from one component is logged under its object's name, and the others still
// get their turn.
void Guarded(Component& component, void (Component::*call)()) {
    try {
        (component.*call)();
    } catch (const std::exception& failure) {
        LogFailure(component.Owner().name, failure);
    }
}

void RunAll(std::vector<Component*>& list, void (Component::*call)()) {
    const std::size_t count = list.size(); // who is activated meanwhile waits for the next step
    for (std::size_t i = 0; i < count; ++i)
        if (list[i]) Guarded(*list[i], call);
}

void Drop(std::vector<Component*>& list, Component& component) {
    std::replace(list.begin(), list.end(), &component, static_cast<Component*>(nullptr));
}

} // namespace

void PhaseList::Run(Phase phase) {
    for (std::size_t i = 0; i < At(phase).size(); ++i) At(phase)[i]();
}

Scene::Scene(std::string sceneName, const Clock& clock, Container* outer, Scene* besideScene)
    : name(std::move(sceneName)),
      beside(besideScene),
      container(beside ? &beside->container : outer, beside != nullptr),
      tasks(clock),
      routines(clock),
      _root(std::make_unique<Object>(*this, name, nullptr, true)) {
    _root->_isActive = true;
    container.Bind(*this);
    container.Bind(phases);
}

// Deactivating before End gives active components their Disable ahead of OnDestroy, and both still
// find the container and the lists.
Scene::~Scene() {
    life.Cancel();
    tasks.Sweep();
    routines.Sweep();
    _root->SetActive(false);
    _root->End();
    _root.reset();
}

void Scene::RunStarts() {
    for (std::size_t i = 0; i < _due; ++i) {
        Component* component = _toStart[i];
        if (!component) continue;
        _toStart[i] = nullptr;
        // One that was switched off and on again passes through here too: it isn't started twice,
        // but has to be entered for updates again.
        if (!std::exchange(component->_hasStarted, true)) Guarded(*component, &Component::Start);
        // Start may have deactivated it; entering it now would leave a pointer that nobody drops.
        if (!component->_isActive) continue;
        if (component->_updates) _updates.push_back(component);
        if (component->_updatesLate) (component->_isCamera ? _cameras : _lateUpdates).push_back(component);
    }
    std::erase(_toStart, nullptr);
}

void Scene::RunUpdates() { RunAll(_updates, &Component::Update); }

void Scene::RunCameras() { RunAll(_cameras, &Component::LateUpdate); }
void Scene::RunLateUpdates() { RunAll(_lateUpdates, &Component::LateUpdate); }

void Scene::RunDestroys() {
    if (!_going.empty()) {
        // Taken out first, so whatever is destroyed during this waits in the new list for the next
        // call.
        const auto going = std::exchange(_going, {});
        for (const auto& object : going)
            if (object) object->SetActive(false);
        tasks.Sweep(); // their locals may still use the objects
        routines.Sweep();
        for (const auto& reference : going) {
            Object* object = reference.Get();
            if (!object) continue; // it went with its parent
            object->End();
            auto& siblings = object->_parent->_children;
            const auto place = std::find_if(siblings.begin(), siblings.end(),
                                            [&](const auto& sibling) { return sibling.get() == object; });
            // Held until the end of the round, so the object is freed only after its place among
            // the siblings is gone.
            const auto gone = std::move(*place);
            siblings.erase(place);
        }
    }
    for (Updates* list : {&_updates, &_lateUpdates, &_cameras}) std::erase(*list, nullptr);
}

void Scene::Activated(Component& component) {
    if (component._list) component._list(*this, component, true);
    _toStart.push_back(&component);
}

void Scene::Deactivated(Component& component) {
    if (component._list) component._list(*this, component, false);
    Drop(_toStart, component);
    if (component._updates) Drop(_updates, component);
    if (component._updatesLate) Drop(component._isCamera ? _cameras : _lateUpdates, component);
}
