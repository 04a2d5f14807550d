/*
 * Keeps the instances of each template in a queue of free ones and a map of busy ones. GetAny
 * takes from the front of the queue or makes a new instance, places it and marks it busy; TryFree
 * undoes this and puts it at the back. The busy map decides what can be freed, so freeing twice
 * does nothing the second time.
 */
#include "core/pool/MPool.h"

#include <spdlog/spdlog.h>

#include "engine/content/Services.h"

static const ServiceKind<MPool> mPoolKind;

PooledBehaviour& MPool::GetAny(const Template* from, const PoolPose& pose) {
    if (!from) throw std::invalid_argument("the pool was asked for nothing");
    Object& parent = pose.parent ? *pose.parent : Owner();
    PooledBehaviour* instance = nullptr;
    for (auto& free = _freeObjects[from]; !free.empty() && !instance;) { // one may have been destroyed meanwhile
        instance = free.front().Get();
        free.pop_front();
    }
    if (!instance) instance = &Make(*from, parent);
    Object& object = instance->Owner();
    // The parent comes first because the local values below are relative to it. A world value wins
    // where a local one is given too.
    object.SetParent(parent, false);
    if (pose.position)
        object.SetPosition(*pose.position);
    else if (pose.localPosition)
        object.SetLocalPosition(*pose.localPosition);
    if (pose.rotation)
        object.SetRotation(*pose.rotation);
    else if (pose.localRotation)
        object.SetLocalRotation(*pose.localRotation);
    if (pose.localScale && *pose.localScale != object.LocalScale()) object.SetLocalScale(*pose.localScale);
    // Marked busy before the spawn callbacks, so that one which returns the instance at once is
    // not refused.
    _busyObjects[instance] = from;
    object.SetActive(true);
    object.Inject(); // also where nobody sees it yet
    instance->OnSpawnFromPool();
    return *instance;
}

bool MPool::TryFree(PooledBehaviour& instance) {
    const auto busy = _busyObjects.find(&instance);
    if (busy == _busyObjects.end()) return false;
    const Template* from = busy->second;
    // Erased before the return callbacks: a handler that returns the instance again gets false
    // instead of an endless recursion.
    _busyObjects.erase(busy);
    instance.OnReturnToPool();
    instance.Owner().SetActive(false);
    instance.Owner().SetParent(Owner(), false);
    instance.Owner().ForgetAll(); // who still refers to it must not meet it again as another thing
    _freeObjects[from].push_back(instance);
    return true;
}

void MPool::FreeAll(const Template& from) {
    // Collected first, since TryFree erases from the map and would break a loop over it. A return
    // callback may destroy others of the list, hence the check of each reference.
    std::vector<Ref<PooledBehaviour>> busy;
    for (const auto& [instance, its] : _busyObjects)
        if (its == &from) busy.push_back(*instance);
    for (const auto& instance : busy)
        if (instance) TryFree(*instance);
}

void MPool::PrepareAny(const Template& from, const std::string& kind, int count, bool forceAddNew) {
    if (count <= 0) {
        spdlog::error("MPool: Preparing {} objects of {} ({}). Is count valid?", count, from.name, kind);
        return;
    }
    // With 10 wanted, 3 busy and 4 free, 3 are made.
    if (!forceAddNew) count -= GetTotalCount(&from);
    if (count <= 0) return;
    for (int i = 0; i < count; ++i) _freeObjects[&from].push_back(Make(from, Owner()));
}

PooledBehaviour& MPool::Make(const Template& from, Object& parent) {
    Object& object = _needs->templates.Instantiate(from, parent);
    auto* made = object.Find<PooledBehaviour>();
    if (!made) throw std::logic_error(from.name + " can't be pooled");
    // Through this link ReturnToPool and the destructor reach the pool.
    made->_pool = *this;
    return *made;
}

int MPool::GetFreeCount(const Template* from) const {
    const auto free = _freeObjects.find(from);
    return free == _freeObjects.end() ? 0 : static_cast<int>(free->second.size());
}

int MPool::GetTotalCount(const Template* from) const {
    int count = 0;
    // A null template counts the instances of all templates.
    for (const auto& [instance, its] : _busyObjects) count += !from || its == from;
    for (const auto& [its, free] : _freeObjects) count += !from || its == from ? static_cast<int>(free.size()) : 0;
    return count;
}

std::map<const Template*, int> MPool::GetFreeCounts() const {
    std::map<const Template*, int> counts;
    for (const auto& [from, free] : _freeObjects) counts[from] = static_cast<int>(free.size());
    return counts;
}

std::map<const Template*, int> MPool::GetBusyCounts() const {
    std::map<const Template*, int> counts;
    for (const auto& [instance, from] : _busyObjects) ++counts[from];
    return counts;
}
