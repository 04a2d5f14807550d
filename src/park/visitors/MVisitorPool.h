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
    VisitorInfo& GetPooledVisitor(const Template& prefab); // inactive
    void ReturnVisitor(VisitorInfo& visitor);
    int IdleAmount(const Template& prefab) const;

private:
    void SpawnNewVisitor(const Template& prefab);

    friend Container;
    struct Needs {
        Templates& templates;
    };
    Given<Needs> _needs;
    std::map<const Template*, std::deque<VisitorInfo*>> _visitorsPool;
};
