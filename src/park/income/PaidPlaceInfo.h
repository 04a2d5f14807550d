#pragma once
#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"
#include "park/stations/IncomeSources.h"

// A place where visitors pay: the money shows there, and tips go to its jar.
template <class Info>
class PaidPlaceInfo : public BaseInfo<Info>, public IIncomeStation, public IMoneyParticleOwner {
public:
    Ref<Object> _moneyParticlePoint; // the place itself when left out
    Ref<Object> _till;               // a desk or the like, into which coins fall; nothing when left out
    Ref<::TipsInfo> _tipsInfo;       // its tip jar, if it has one

    ::TipsInfo* TipsInfo() const override { return _tipsInfo.Get(); }
    Object* MoneyParticlePoint() const override {
        return _moneyParticlePoint ? _moneyParticlePoint.Get() : &this->Owner();
    }
    Object* Till() const override { return _till.Get(); }
};
