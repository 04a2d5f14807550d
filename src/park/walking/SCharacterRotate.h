#pragma once
#include <vector>

#include "core/systems/BaseSystem.h"
#include "park/characters/WalkableInfo.h"

// Tells when a walking character is close enough to its goal to turn to what it came for.
class SCharacterRotate : public BaseSystem<WalkableInfo>, public ISystemWithUpdate {
protected:
    void OnInfoRegistered(WalkableInfo& info) override;
    void OnInfoRemoved(WalkableInfo& info) override { StopCheck(info); }
    void OnSystemDisable() override { _checks.clear(); }
    void OnUpdate(float) override;

private:
    struct Check {
        WalkableInfo* info; // none once it is over
        const Walker* agent;
    };
    void BeginCheck(WalkableInfo& info);
    void StopCheck(WalkableInfo& info);

    std::vector<Check> _checks;
};
