#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/pool/PFXParams.h"
#include "core/systems/BaseInfo.h"
#include "engine/reactive/ReactiveList.h"
#include "engine/scene/Object.h"

class Tube;

// The used tubes that an employee carries back.
class EmployeeTubeInfo : public BaseInfo<EmployeeTubeInfo> {
public:
    static constexpr int MaxAmount = 2;

    PFXParams SmokeEffect;            // as it puts one into a rack
    std::vector<Ref<Object>> Parents; // where it carries the first and the second

    ReactiveList<Tube*> TakenTubes;

    bool IsFullByTubes() const { return TakenTubes.Count() == MaxAmount; }
};
BOOST_DESCRIBE_STRUCT(EmployeeTubeInfo, (), (SmokeEffect, Parents))
