/*
 * Carries a spot, its visitor and its employee through the start and the end of one service, by
 * setting the station's fields and raising events on all three. CancelService goes through
 * EndVisit too, so VisitorServed is also raised for a visitor who leaves unserved.
 */
#include "park/service/EmployeeService.h"

#include "park/characters/CharacterInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/service/NextVisitor.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

void BeginService(VisitorInfo& visitor, EmployeeInfo& employee, StationInfo& station) {
    visitor.CharacterInfo->CurrentStation = &station;
    station.VisitorServingStarted.Raise(&visitor);
    visitor.CharacterInfo->OnServingStarted.Raise(&station);
    employee.CharacterInfo->CurrentStation = &station;
}

void CancelService(VisitorInfo& visitor, EmployeeInfo& employee, StationInfo& station) {
    station.NeedService.Set(false); // first: the next visitor may take the spot at once and call somebody
    EndVisit(visitor, station);
    employee.CharacterInfo->OnServingFinished.Raise(&station);
    employee.CharacterInfo->State.Set(CharacterState::Sleeping);
}

void EndVisit(VisitorInfo& visitor, StationInfo& station) {
    station.CurrentVisitor = nullptr;
    station.IsAvailable.Set(true);
    visitor.CharacterInfo->OnServingFinished.Raise(&station);
    station.VisitorServed.Raise(&visitor);
}

Task<> EndWork(EmployeeInfo* employee, StationInfo* station) {
    co_await Frames{1};
    // Since EndVisit, the spot may have gone to a new visitor, whose own call for an employee must
    // not be overwritten here.
    if (!station->CurrentVisitor) station->NeedService.Set(SomebodyWaits(*station));
    employee->CharacterInfo->OnServingFinished.Raise(station);
}
