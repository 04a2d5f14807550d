#pragma once
#include <map>

#include "core/pool/PooledParticleSystem.h"
#include "core/systems/BaseSystem.h"
#include "engine/content/Templates.h"
#include "park/employees/UnpackingInfo.h"

class MAudio;
class MVibration;

// Shows a box in place of a new employee, until the player taps it.
class SUnpacking : public BaseSystem<UnpackingInfo> {
public:
    void Construct(MPool& pool, Templates& templates, MAudio& audio, MVibration& vibration);
    static constexpr auto Inject = &SUnpacking::Construct;

private:
    void OnInfoRegistered(UnpackingInfo& info) override;
    struct Box {
        Ref<PooledBehaviour> object;
        Subscription tap;
    };
    void SwitchView(UnpackingInfo& info);
    Box MakeBox(UnpackingInfo& info);
    void Open(UnpackingInfo& info);

    MPool* _mPool = nullptr;
    Templates* _templates = nullptr;
    MAudio* _audio = nullptr;
    MVibration* _vibration = nullptr;
    TemplateOf<PooledParticleSystem> _unpackingPfx;
    std::map<UnpackingInfo*, Box> _boxes;
};
