#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseSystem.h"
#include "engine/motion/Animator.h"

class StationInfo;

// A spot at the entrance, a cashier's, where every visitor pays first.
class ReceptionStationInfo : public BaseInfo<ReceptionStationInfo> {
public:
    Ref<Animator> Turnstile; // plays "Open"
    ::StationInfo* StationInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &ReceptionStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(ReceptionStationInfo, (), (Turnstile))

// Lets those who paid into the park.
class SReception : public BaseSystem<ReceptionStationInfo> {
    void OnInfoRegistered(ReceptionStationInfo& info) override;
};
