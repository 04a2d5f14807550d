#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

// Where the assistant stands in a park, and what brings him there. A park without one has no assistant.
class AssistantLevelInfo : public BaseInfo<AssistantLevelInfo> {
public:
    Ref<Object> _assistantPoint;
    Ref<Object> _ufoParent;       // the flying shower; its place is below it, on the ground
    Ref<Object> _ufoBody;         // what sways
    Ref<Object> _pour;            // the water, which hangs from it
    Vec3 _defaultAppearOffset{0}; // from the point: where it comes from
};
BOOST_DESCRIBE_STRUCT(AssistantLevelInfo, (), (_assistantPoint, _ufoParent, _ufoBody, _pour, _defaultAppearOffset))
