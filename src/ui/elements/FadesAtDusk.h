#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/widgets/UpdatedOnSight.h"

// Steps back while evening falls over the park for a great moment, with all that is below its object. It can be tapped
// as by day.
class FadesAtDusk : public Component, public UpdatedOnSight {
public:
    float _fades = 1.35f; // so much for each part of darkness

    void OnSight() override;
};
BOOST_DESCRIBE_STRUCT(FadesAtDusk, (), (_fades))
