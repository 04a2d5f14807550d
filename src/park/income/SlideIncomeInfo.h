#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"
#include "park/stations/IncomeSources.h"
#include "park/stations/StationType.h"

class MIncome;
class VisitorInfo;

// What a slide earns with each ride.
class SlideIncomeInfo : public BaseInfo<SlideIncomeInfo>, public IIncomeStation, public IMoneyParticleOwner {
public:
    ::StationType StationType = ::StationType::Slide;
    Ref<Object> _moneyParticlePoint; // the slide itself when left out
    Ref<::TipsInfo> _tipsInfo;

    Signal<VisitorInfo*> OnMoneyAwarded; // the ride is complete

    void SetIncome(double value) { _rawIncome = value; }
    double Income() const override;
    ::TipsInfo* TipsInfo() const override { return _tipsInfo.Get(); }
    Object* MoneyParticlePoint() const override { return _moneyParticlePoint ? _moneyParticlePoint.Get() : &Owner(); }

private:
    friend Container;
    struct Needs {
        MIncome& mIncome;
    };
    Given<Needs> _needs;
    double _rawIncome = 0; // of one ride, before multipliers
};
BOOST_DESCRIBE_STRUCT(SlideIncomeInfo, (), (StationType, _moneyParticlePoint, _tipsInfo))
