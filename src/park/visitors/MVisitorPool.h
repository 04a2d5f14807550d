#pragma once
#include <deque>
#include <map>

#include "engine/scene/Object.h"

class Templates;
class VisitorInfo;
struct Template;

// Visitors who are not in the park. They are used again and again, the longest idle one first, and never destroyed.
class MVisitorPool : public Component {
public:
    void Construct(Templates& templates) { _templates = &templates; }
    static constexpr auto Inject = &MVisitorPool::Construct;

    VisitorInfo& GetPooledVisitor(const Template& prefab); // inactive
    void ReturnVisitor(VisitorInfo& visitor);
    int IdleAmount(const Template& prefab) const;

private:
    void SpawnNewVisitor(const Template& prefab);

    Templates* _templates = nullptr;
    std::map<const Template*, std::deque<VisitorInfo*>> _visitorsPool;
};
