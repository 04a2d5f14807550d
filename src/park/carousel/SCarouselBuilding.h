#pragma once
#include "core/systems/BaseSystem.h"
#include "park/carousel/CarouselBuildingInfo.h"

class EmployeeInfo;
class MVisitorPool;
class Tweens;
class VisitorInfo;

class SCarouselBuilding : public BaseSystem<CarouselBuildingInfo> {
private:
    void OnInfoRegistered(CarouselBuildingInfo& carousel) override;
    void PickUpVisitors(CarouselBuildingInfo& carousel);
    Task<> Board(CarouselBuildingInfo* carousel);
    void SendToSeat(VisitorInfo& visitor, CarouselStationInfo& seat, CarouselBuildingInfo& carousel) const;
    void Seat(VisitorInfo& visitor, const CarouselStationInfo& seat, CarouselBuildingInfo& carousel) const;

    Task<> ProcessEmployee(EmployeeInfo* employee, CarouselBuildingInfo* carousel);
    Task<> ProcessCarousel(CarouselBuildingInfo* carousel);
    void GetOff(VisitorInfo& visitor, const CarouselStationInfo& seat, const CarouselBuildingInfo& carousel) const;

    void AnimateCarousel(CarouselBuildingInfo& carousel, float duration) const;
    void ArrangeRockets(const CarouselBuildingInfo& carousel) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
        const MVisitorPool& mVisitorPool;
    };
    Given<Needs> _needs;
};
