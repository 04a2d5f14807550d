#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"
#include "park/stations/IncomeSources.h"

class MIncome;
class StationInfo;

// A spot that earns money with each visitor served.
class MoneyStationInfo : public BaseInfo<MoneyStationInfo>, public IIncomeStation, public IMoneyParticleOwner {
public:
    Ref<Object> _moneyParticlePoint; // the spot itself when left out
    Ref<::TipsInfo> _tipsInfo;       // its tip jar, if it has one

    ::StationInfo* StationInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &MoneyStationInfo::Construct;

    double Income() const override;
    ::TipsInfo* TipsInfo() const override { return _tipsInfo.Get(); }
    Object* MoneyParticlePoint() const override { return _moneyParticlePoint ? _moneyParticlePoint.Get() : &Owner(); }

private:
    friend Container;
    struct Needs {
        MIncome& mIncome;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(MoneyStationInfo, (), (_moneyParticlePoint, _tipsInfo))
