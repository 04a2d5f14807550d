#pragma once
#include <boost/describe.hpp>

#include "config/stations/StationType.h"
#include "park/income/PaidPlaceInfo.h"

class MIncome;
class VisitorInfo;

// What a slide earns with each ride.
class SlideIncomeInfo : public PaidPlaceInfo<SlideIncomeInfo> {
public:
    ::StationType StationType = ::StationType::Slide;

    Signal<VisitorInfo*> OnMoneyAwarded; // the ride is complete: SStationIncome pays

    void SetIncome(double value) { _rawIncome = value; }
    double Income() const override;

private:
    friend Container;
    struct Needs {
        MIncome& mIncome;
    };
    Given<Needs> _needs;
    double _rawIncome = 0; // of one ride, before multipliers
};
BOOST_DESCRIBE_STRUCT(SlideIncomeInfo, (), (StationType, _moneyParticlePoint, _tipsInfo))
