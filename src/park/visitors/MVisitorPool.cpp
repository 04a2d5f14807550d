/*
 * Lends out visitors and takes them back, with one queue of idle ones for each prefab.
 * OriginPrefab, set on spawning, tells ReturnVisitor which queue is the right one.
 */
#include "park/visitors/MVisitorPool.h"

#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "park/characters/IPoolResetable.h"
#include "park/visitors/VisitorInfo.h"

static const ServiceKind<MVisitorPool> mVisitorPoolKind;

VisitorInfo& MVisitorPool::GetPooledVisitor(const Template& prefab) {
    auto& idle = _visitorsPool[&prefab];
    // Spawning adds to this same queue, so front() has a visitor afterwards. The reference stays
    // valid, as a std::map doesn't move its entries.
    if (idle.empty()) SpawnNewVisitor(prefab);
    VisitorInfo& visitor = *idle.front();
    idle.pop_front();
    return visitor;
}

void MVisitorPool::SpawnNewVisitor(const Template& prefab) {
    VisitorInfo* visitor = _needs->templates.Instantiate(prefab, Owner()).Find<VisitorInfo>();
    if (!visitor) throw std::logic_error(prefab.name + " is no visitor");
    visitor->OriginPrefab = &prefab;
    _visitorsPool[&prefab].push_back(visitor);
}

void MVisitorPool::ReturnVisitor(VisitorInfo& visitor) {
    Object& object = visitor.Owner();
    // The parts let go of what they hold before the object is switched off and moved under the
    // pool.
    for (IPoolResetable* part : object.FindAllBelow<IPoolResetable>()) part->PoolReset();
    object.SetActive(false);
    object.SetParent(Owner(), false);
    object.ForgetAll(); // who still refers to it must not meet it again as another guest
    _visitorsPool[visitor.OriginPrefab].push_back(&visitor);
}

int MVisitorPool::IdleAmount(const Template& prefab) const {
    // Looks up without operator[], which would add an entry and can't be used on a const map.
    const auto idle = _visitorsPool.find(&prefab);
    return idle == _visitorsPool.end() ? 0 : static_cast<int>(idle->second.size());
}
