#pragma once
#include <vector>

#include "core/systems/BaseSystem.h"
#include "park/characters/WalkableInfo.h"

// Tells when a walking character is close enough to its goal to turn to what it came for.
class SCharacterRotate : public BaseSystem<WalkableInfo>, public ISystemWithUpdate {
protected:
    void OnInfoRegistered(WalkableInfo& info) override;
    void OnUpdate(float) override;

private:
    struct Check {
        Ref<WalkableInfo> info;
        const Walker* agent; // lives as long
        CancelToken token;
        bool IsOver() const { return token.IsCancelled() || !info; }
    };
    void BeginCheck(WalkableInfo& info);

    std::vector<Check> _checks;
};
