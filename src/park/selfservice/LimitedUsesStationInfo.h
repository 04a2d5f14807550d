#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/reactive/Reactive.h"
#include "park/stations/StationInfo.h"

class CleanParticles;

// A spot that visitors use by themselves, until it is dirty and an employee cleans it.
class LimitedUsesStationInfo : public BaseInfo<LimitedUsesStationInfo> {
public:
    int UsesCapacity = 1; // uses until it is dirty
    Ref<CleanParticles> CleanEffect;

    ::StationInfo* StationInfo = nullptr;
    Reactive<bool> IsFree{true};                 // nobody uses it
    Reactive<int> UsesAmount;                    // since it was cleaned
    Signal<VisitorInfo*> StartVisitorProcessing; // the next one may use it: SSelfServiceStation, SPlaySpot

    const Reactive<bool>& IsDirty() const { return _isDirty->Value(); }

    void Construct() { StationInfo = Owner().Find<::StationInfo>(); }
    static constexpr auto Inject = &LimitedUsesStationInfo::Construct;

    void OnCreate() override {
        StationInfo->LookPoint = Owner().Position();
        _isDirty.emplace([this](int uses) { return uses >= UsesCapacity; }, UsesAmount);
    }

private:
    std::optional<Derived<bool>> _isDirty;
};
BOOST_DESCRIBE_STRUCT(LimitedUsesStationInfo, (), (UsesCapacity, CleanEffect))
