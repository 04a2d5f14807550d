#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseSystem.h"

class StationInfo;
class Tweens;
class VisitorInfo;

// A spot at a bar, where visitors sit.
class BarStationInfo : public BaseInfo<BarStationInfo> {
public:
    Ref<Object> SitPoint;
    ::StationInfo* StationInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &BarStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(BarStationInfo, (), (SitPoint))

// Seats whoever comes to a bar for a drink or a snack, facing the employee behind it.
class SBarStation : public BaseSystem<BarStationInfo> {
private:
    void OnInfoRegistered(BarStationInfo& info) override;
    void OnVisitorArrived(VisitorInfo& visitor, const BarStationInfo& bar) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
