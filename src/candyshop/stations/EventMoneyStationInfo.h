#pragma once
#include <boost/describe.hpp>

#include "park/income/PaidPlaceInfo.h"

class MIncome;
class StationInfo;
class VisitorInfo;

// One sweet that was brought to a visitor.
struct SoldItem {
    double income = 0; // before what the visitor and luck make of it; 0: what the worktop earns
    VisitorInfo* visitor = nullptr;
    bool instantly = false; // it took no time to make
};

// A worktop earns money with each sweet that is made there.
class EventMoneyStationInfo : public PaidPlaceInfo<EventMoneyStationInfo> {
public:
    ::StationInfo* StationInfo = nullptr;
    Signal<SoldItem> ItemSold; // SEventStationIncome pays

    void Construct();
    static constexpr auto Inject = &EventMoneyStationInfo::Construct;

    double Income() const override;

private:
    friend Container;
    struct Needs {
        const MIncome& mIncome;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(EventMoneyStationInfo, (), (_moneyParticlePoint, _tipsInfo))
