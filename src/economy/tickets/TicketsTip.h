#pragma once
#include "economy/counters/OnceTip.h"

// Says below the tickets what they are for: when they first show, and after each tap.
class TicketsTip : public OnceTip {
public:
    using Super = OnceTip;

private:
    const PrefKey<int>& WasSaid() const override;
};
BOOST_DESCRIBE_STRUCT(TicketsTip, (OnceTip), ())
