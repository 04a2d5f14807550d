#pragma once
#include <algorithm>
#include <array>
#include <functional>
#include <iterator>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/frame/CancelToken.h"
#include "engine/frame/Tasks.h"
#include "engine/scene/Container.h"
#include "engine/scene/Ref.h"

class Clock;
class Component;
class Object;

// The phases of a step in which parts of the game move on by themselves. Objects and tasks have theirs in between.
enum class Phase { Events, Physics, Walking, Updates, Motion, LateUpdates, Count };

// Who moves on in which phase, in the order in which they were added.
class PhaseList {
public:
    void Add(Phase phase, std::function<void()> step) { At(phase).push_back(std::move(step)); }
    void Run(Phase phase);

private:
    std::vector<std::function<void()>>& At(Phase phase) { return _steps[static_cast<std::size_t>(phase)]; }
    std::array<std::vector<std::function<void()>>, static_cast<std::size_t>(Phase::Count)> _steps;
};

// A tree of objects with its own container and tasks. Made by Scenes.
class Scene {
public:
    Scene(std::string name, const Clock& clock, Container* outer, Scene* beside = nullptr);
    ~Scene(); // tasks first, then objects, then the container
    Scene(const Scene&) = delete;

    const std::string name;
    Scene* const beside; // what that has one of, this one finds there; none: it stands alone
    CancelSource life;
    Container container;
    PhaseList phases;
    Tasks tasks, routines;

    Object& Root() { return *_root; }

    // All active components of a class that asks to be listed: `using ListedAs = Model;`, in order of activation.
    template <class T>
    const std::vector<T*>& All() const;

    void BeginStep() { _due = _toStart.size(); }
    void RunStarts(); // of what was activated before this step
    void RunUpdates();
    void RunCameras();
    void RunLateUpdates();
    void RunDestroys();

private:
    friend class Object;
    friend class Component;
    struct AnyList {
        virtual ~AnyList() = default;
    };
    template <class T>
    struct ListOf : AnyList {
        std::vector<T*> all;
    };
    template <class T>
    ListOf<T>& Listed() const;
    template <class T>
    void SetListed(T& component, bool listed);

    void Activated(Component& component);
    void Deactivated(Component& component);

    using Updates = std::vector<Component*>; // a place is empty once its component was deactivated
    std::vector<Component*> _toStart;
    std::size_t _due = 0;
    Updates _updates, _lateUpdates, _cameras;
    std::vector<Ref<Object>> _going;
    mutable std::unordered_map<const void*, std::unique_ptr<AnyList>> _lists;
    std::unique_ptr<Object> _root;
};

template <class T>
Scene::ListOf<T>& Scene::Listed() const {
    static constexpr char key = 0;
    auto& list = _lists[&key];
    if (!list) list = std::make_unique<ListOf<T>>();
    return static_cast<ListOf<T>&>(*list);
}
template <class T>
const std::vector<T*>& Scene::All() const {
    return Listed<T>().all;
}
template <class T>
void Scene::SetListed(T& component, bool listed) {
    auto& all = Listed<T>().all;
    if (listed) return all.push_back(&component);
    const auto place = std::find(all.rbegin(), all.rend(), &component); // who came last mostly goes first
    if (place != all.rend()) all.erase(std::prev(place.base()));
}
