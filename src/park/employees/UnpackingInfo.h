#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Object.h"

// Whether an employee has come out of the box in which it arrived.
struct UnpackingParams {
    bool IsUnpacked = false;
    bool IsImmediately = false; // without the effect
    bool operator==(const UnpackingParams&) const = default;
};

class UnpackingInfo : public BaseInfo<UnpackingInfo> {
public:
    static constexpr ::UnpackingParams InitialUnpackingParams{true, true}; // was here when the park started
    static constexpr ::UnpackingParams PackedUnpackingParams{false, true};
    static constexpr ::UnpackingParams UnpackedUnpackingParams{true, false};

    float _tutorialArrowHeight = 4;
    Ref<Object> _unpackedVisual; // its body
    bool _useBoxVisual = true;
    Ref<Object> _packedVisualParent; // where the box stands; at the body when left out

    Reactive<::UnpackingParams> UnpackingParams;

    Object* PackedVisualParent() const { return (_packedVisualParent ? _packedVisualParent : _unpackedVisual).Get(); }
};
BOOST_DESCRIBE_STRUCT(UnpackingInfo, (), (_tutorialArrowHeight, _unpackedVisual, _useBoxVisual, _packedVisualParent))
