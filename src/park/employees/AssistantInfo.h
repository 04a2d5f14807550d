#pragma once
#include <boost/describe.hpp>

#include "core/pool/PFXParams.h"
#include "core/systems/BaseInfo.h"

class EmployeeInfo;
class MouseClickableObject;

// Marks the assistant: a worker who comes and goes, and whom the player can tap while he waits.
class AssistantInfo : public BaseInfo<AssistantInfo> {
public:
    Ref<Object> FadeTarget;              // his middle, for a spotlight
    Ref<MouseClickableObject> _collider; // not the one that makes others hurry
    PFXParams HidingVFX;                 // as he goes

    ::EmployeeInfo* EmployeeInfo = nullptr;
    Signal<> AssistantPushed; // SAssistant opens his window

    void Construct();
    static constexpr auto Inject = &AssistantInfo::Construct;
    Task<> OnInfoEnable() override;

    void SetColliderStatus(bool active) const;
};
BOOST_DESCRIBE_STRUCT(AssistantInfo, (), (FadeTarget, _collider, HidingVFX))
