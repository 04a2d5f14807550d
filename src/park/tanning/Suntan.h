#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include "park/characters/IPoolResetable.h"

// The skin of a visitor, which keeps the tan of its first stay in a booth until it has left the park.
class Suntan : public Component, public IPoolResetable {
public:
    void Take(Color tan); // what the skin is multiplied by
    void PoolReset() override;

private:
    std::optional<Color> _paleSkin; // without it
};
BOOST_DESCRIBE_STRUCT(Suntan, (), ())
