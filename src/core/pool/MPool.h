#pragma once
#include <deque>
#include <map>
#include <optional>
#include <unordered_map>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"

// Where a thing from the pool appears. What is left out stays as it was.
struct PoolPose {
    Object* parent = nullptr; // none: the pool itself
    std::optional<Vec3> position = {}, localPosition = {}, localScale = {};
    std::optional<Quat> rotation = {}, localRotation = {};
};

// The object pool of a scene. Every short-lived object is taken from it and given back instead of being made and
// destroyed; templates are told apart by identity, and the longest free instance goes out first.
class MPool : public Component {
public:
    static constexpr bool IsPerScene = true;

    template <class T>
    T& Get(TemplateOf<T> from, const PoolPose& pose = {}) {
        return dynamic_cast<T&>(GetAny(from.it, pose));
    }
    void Free(PooledBehaviour& instance) { TryFree(instance); }
    bool TryFree(PooledBehaviour& instance); // false when it was not in use
    void FreeAll(const Template& from);

    // Makes free instances ahead of use: `count` more, or only what is missing to `count` in all.
    template <class T>
    void Prepare(TemplateOf<T> from, int count, bool forceAddNew = true) {
        PrepareAny(*from.it, KindName<T>(), count, forceAddNew);
    }

    int GetTotalCount(const Template* from = nullptr) const;
    int GetFreeCount(const Template* from) const;
    std::map<const Template*, int> GetFreeCounts() const;
    std::map<const Template*, int> GetBusyCounts() const;

private:
    friend class PooledBehaviour;
    PooledBehaviour& GetAny(const Template* from, const PoolPose& pose);
    void PrepareAny(const Template& from, const std::string& kind, int count, bool forceAddNew);
    PooledBehaviour& Make(const Template& from, Object& parent);

    friend Container;
    struct Needs {
        Templates& templates;
    };
    Given<Needs> _needs;
    std::map<const Template*, std::deque<Ref<PooledBehaviour>>> _freeObjects;
    std::unordered_map<PooledBehaviour*, const Template*> _busyObjects;
};
