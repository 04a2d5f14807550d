#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

class EventReceptionVisitorMovementModule;
class VisitorInfo;

// A counter of the candy event's park: each visitor takes a place at one, orders there and waits for its sweets.
class EventReceptionBuilding : public BaseInfo<EventReceptionBuilding> {
public:
    int _maxVisitorsAmount = 0;                               // places
    std::vector<Ref<Object>> _visitorPoints, _employeePoints; // of each place
    Ref<EventReceptionVisitorMovementModule> _movementModule;

    Signal<VisitorInfo*> VisitorArrived; // at its place, and wants to order
    Signal<> VisitorLeft;                // there is room for somebody who waits

    void MoveVisitorIn(VisitorInfo& visitor); // there is room
    void MoveVisitorOut(VisitorInfo& visitor);
    bool HasVisitor(const VisitorInfo& visitor) const { return PlaceOf(&visitor) >= 0; }
    int VisitorsAmount() const;
    int MaxVisitorsAmount() const { return _maxVisitorsAmount; }
    int Priority() const;
    Object& GetEmployeePoint(const VisitorInfo& visitor) const; // where it is served

    Task<> OnInfoEnable() override;

private:
    int PlaceOf(const VisitorInfo* visitor) const; // -1: none here; of nobody: the first free one
    void FreePlace(int place);

    std::vector<VisitorInfo*> _visitors; // by place
};
BOOST_DESCRIBE_STRUCT(EventReceptionBuilding, (),
                      (_maxVisitorsAmount, _visitorPoints, _employeePoints, _movementModule))
