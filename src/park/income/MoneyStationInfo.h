/*
 * Describes a paying spot whose income comes from its station, for SStationIncome to pay out on
 * each VisitorServed.
 */
#pragma once
#include <boost/describe.hpp>

#include "park/income/PaidPlaceInfo.h"

class MIncome;
class StationInfo;

// A spot that earns money with each visitor served.
class MoneyStationInfo : public PaidPlaceInfo<MoneyStationInfo> {
public:
    ::StationInfo* StationInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &MoneyStationInfo::Construct;

    double Income() const override;

private:
    friend Container;
    struct Needs {
        MIncome& mIncome;
    };
    Given<Needs> _needs;
};
// StationInfo is not listed, as Construct finds it at run time.
BOOST_DESCRIBE_STRUCT(MoneyStationInfo, (), (_moneyParticlePoint, _till, _tipsInfo))
