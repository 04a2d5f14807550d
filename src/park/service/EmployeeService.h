#pragma once
#include "engine/frame/Task.h"

class EmployeeInfo;
class StationInfo;
class VisitorInfo;

// How each service by an employee begins and ends, whatever the visitor does in between.
void BeginService(VisitorInfo& visitor, EmployeeInfo& employee, StationInfo& station);
void CancelService(VisitorInfo& visitor, EmployeeInfo& employee, StationInfo& station); // the visitor wants to leave
void EndVisit(VisitorInfo& visitor, StationInfo& station);    // the next visitor may hold the spot before this returns
Task<> EndWork(EmployeeInfo* employee, StationInfo* station); // and whoever waits is the next to be served
