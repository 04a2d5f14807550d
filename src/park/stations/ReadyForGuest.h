#pragma once
#include <boost/describe.hpp>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class StationInfo;

// What lies ready at a spot, such as a folded towel: it makes room for the guest who comes, and pops up again once the
// spot is free and clean.
class ReadyForGuest : public Component, public ShownMotion {
public:
    Ref<Object> _things;

    void Show(double time) override;

private:
    bool IsReady() const;

    float _shown = 0; // from 0 to 1
    double _lastTime = 0;
};
BOOST_DESCRIBE_STRUCT(ReadyForGuest, (), (_things))
