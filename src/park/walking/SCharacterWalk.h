#pragma once
#include <memory>
#include <vector>

#include "core/systems/BaseSystem.h"
#include "park/characters/WalkableInfo.h"

// Walks each character to where it is sent, and reports when it is there.
class SCharacterWalk : public BaseSystem<WalkableInfo>, public ISystemWithUpdate {
protected:
    void OnInfoRegistered(WalkableInfo& info) override;
    void OnUpdate(float) override;

private:
    struct Walk {
        WalkableInfo* info;
        const Walker* agent;
        Vec3 target;
        std::shared_ptr<bool> ended; // by whoever clears the subscriptions of this walk
    };
    static void SetSpeed(WalkableInfo& info, float speed);
    Task<> LaunchAgent(Ref<WalkableInfo> info, Vec3 target);
    void StopAgent(WalkableInfo& info);

    friend Container;
    struct Needs {
        const Navigation& navigation;
    };
    Given<Needs> _needs;
    std::vector<Walk> _walks;
    std::uint64_t _stopsSeen = 0;
    bool _mayOneBeThere = false; // although nobody has stopped since
};
