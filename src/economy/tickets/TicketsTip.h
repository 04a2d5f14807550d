#pragma once
#include "economy/counters/OnceTip.h"

class GameStats;

// Says below the tickets what they are for: once the player has one, and after each tap.
class TicketsTip : public OnceTip {
public:
    using Super = OnceTip;

private:
    const PrefKey<int>& WasSaid() const override;
    bool IsNeeded() const override;

    friend Container;
    struct Needs {
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(TicketsTip, (OnceTip), ())
