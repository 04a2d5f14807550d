#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/scene/Component.h"

// On a button that spends gems, tickets or real money, starts an ad, puts clothes on or chooses for good. A tap that
// may still have meant what was there before doesn't press it: PricesInSight decides.
class MustBeMeant final : public Component {
public:
    bool _spends = true;       // false: it can be taken back, so that a short rest will do
    std::function<bool()> now; // false while it costs nothing; none: it always does

    static MustBeMeant& Of(const Component& button);
    static bool Holds(const Component& button);
};
BOOST_DESCRIBE_STRUCT(MustBeMeant, (), (_spends))
