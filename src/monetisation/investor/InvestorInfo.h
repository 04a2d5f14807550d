#pragma once
#include <boost/describe.hpp>

#include "core/pool/PFXParams.h"
#include "core/systems/BaseInfo.h"

class MouseClickableObject;

// Somebody with money to spend, who comes by for a while.
class InvestorInfo : public BaseInfo<InvestorInfo> {
public:
    Ref<Object> _visual;        // as he usually looks
    Ref<Object> UltimateVisual; // and each fifth time
    Ref<MouseClickableObject> _clickableObject;
    Ref<Object> _arrowPoint; // over his head
    PFXParams _hidingPfx;    // as he comes, and as he goes

    Signal<> Shown, Clicked, Hidden;
};
BOOST_DESCRIBE_STRUCT(InvestorInfo, (), (_visual, UltimateVisual, _clickableObject, _arrowPoint, _hidingPfx))

// Where he stands in a park.
class InvestorLevelInfo : public BaseInfo<InvestorLevelInfo> {
public:
    Ref<Object> _investorPoint;
};
BOOST_DESCRIBE_STRUCT(InvestorLevelInfo, (), (_investorPoint))
