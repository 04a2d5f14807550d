#pragma once
#include <map>

#include "core/pool/PooledBehaviour.h"
#include "core/systems/BaseSystem.h"
#include "park/employees/UnpackingInfo.h"

class MAudio;
class MVibration;
class Templates;

// Shows a box in place of a new employee, until the player taps it.
class SUnpacking : public BaseSystem<UnpackingInfo> {
public:
    void Construct(MPool& pool, Templates& templates, MAudio& audio, MVibration& vibration);
    static constexpr auto Inject = &SUnpacking::Construct;

private:
    void OnInfoRegistered(UnpackingInfo& info) override;
    void SwitchView(UnpackingInfo& info);
    Ref<PooledBehaviour> MakeBox(UnpackingInfo& info);
    void Open(UnpackingInfo& info);

    MPool* _mPool = nullptr;
    Templates* _templates = nullptr;
    MAudio* _audio = nullptr;
    MVibration* _vibration = nullptr;
    std::map<UnpackingInfo*, Ref<PooledBehaviour>> _boxes;
};
