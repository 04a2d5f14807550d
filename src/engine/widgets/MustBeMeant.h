#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/scene/Component.h"

// On a button that spends gems, tickets or real money, starts an ad, puts clothes on or chooses for good. Quick taps
// that go on from something else don't press it: the finger has to rest first.
class MustBeMeant final : public Component {
public:
    std::function<bool()> now; // false while it costs nothing; none: it always does

    static MustBeMeant& Of(const Component& button);
    static bool Holds(const Component& button);
};
BOOST_DESCRIBE_STRUCT(MustBeMeant, (), ())
