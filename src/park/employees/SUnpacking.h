#pragma once
#include <map>

#include "core/pool/PooledParticleSystem.h"
#include "core/systems/BaseSystem.h"
#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"
#include "park/employees/UnpackingInfo.h"

class MAudio;
class MVibration;
class Tweens;

// Shows a box in place of a new employee, until the player taps it. One that waits for long begins to hop.
class SUnpacking : public BaseSystem<UnpackingInfo> {
public:
    static constexpr double Patience = 3; // seconds until a box hops

    void Construct();
    static constexpr auto Inject = &SUnpacking::Construct;

private:
    void OnInfoRegistered(UnpackingInfo& info) override;
    struct Box {
        Ref<PooledBehaviour> object;
        Subscription tap;
        Tween hopping;
    };
    void SwitchView(UnpackingInfo& info);
    Box MakeBox(UnpackingInfo& info);
    Tween Hop(Object& box) const;
    void Open(UnpackingInfo& info);
    void Burst(PooledBehaviour& box) const;
    void ComeOut(UnpackingInfo& info) const;

    friend Container;
    struct Needs {
        MPool& mPool;
        Templates& templates;
        Tweens& tweens;
        MAudio& mAudio;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    TemplateOf<PooledParticleSystem> _unpackingPfx;
    std::map<UnpackingInfo*, Box> _boxes;
};
