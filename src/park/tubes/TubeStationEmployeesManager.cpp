/*
 * Matches employees to tubes on the pile and tubes that are expected there. Arrivals of either
 * kind end in DoEmployeeCheck, which loads the first waiting employee and sends it off when it is
 * full or no further tube is close. CallEmployee compares those here or called with the tubes in
 * sight and asks for one more when they are too few. The pile belongs to the building, which must
 * add a tube before it reports the arrival.
 */
#include "park/tubes/TubeStationEmployeesManager.h"

#include <algorithm>
#include <cmath>

#include "engine/frame/Clock.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/EmployeeTubeInfo.h"
#include "park/characters/Tube.h"
#include "park/employees/EmployeeInfo.h"
#include "park/stations/StationInfo.h"

void TubeStationEmployeesManager::RegisterIncomingTube(const Tube& tube, float seconds) {
    _expected.push_back({&tube, _clock.GameTime() + static_cast<double>(seconds)});
    CallEmployee();
}

void TubeStationEmployeesManager::RegisterTubeArrive(const Tube& tube) {
    const auto expected =
        std::find_if(_expected.begin(), _expected.end(), [&](const TubeTimePair& pair) { return pair.tube == &tube; });
    _lastArrivedTube = expected == _expected.end() ? -1 : expected->time;
    if (expected != _expected.end()) _expected.erase(expected);
    CallEmployee(); // nobody was called yet for one that wasn't expected
    DoEmployeeCheck();
}

void TubeStationEmployeesManager::RegisterEmployeeArrive(EmployeeInfo& employee) {
    // Somebody may come without a call, and the unsigned count would wrap below zero.
    if (_invokeCount > 0) --_invokeCount;
    if (_expected.empty() && _pile.Empty()) { // free for other work
        employee.CharacterInfo->OnServingFinished.Raise(&InvokedStation);
        return;
    }
    _employees.push_back(&employee);
    DoEmployeeCheck();
}

void TubeStationEmployeesManager::CallEmployee() {
    // One employee covers two tubes. The first tube calls one, the second calls nobody as 2 * 1 >=
    // 2, and the third calls another.
    if (2 * (_employees.size() + _invokeCount) >= _expected.size() + _pile.Count()) return;
    ++_invokeCount;
    InvokedStation.NeedService.Notify(true);
}

void TubeStationEmployeesManager::DoEmployeeCheck() {
    while (!_pile.Empty() && !_employees.empty()) {
        EmployeeInfo* employee = _employees.front();
        EmployeeTubeInfo& load = *employee->EmployeeTubeInfo;
        Tube* tube = _pile[0];
        _pile.RemoveAt(0);
        tube->State.Set(TubeState::Delivering);
        load.TakenTubes.Add(tube);
        // Goes on while there is room and another tube lies here or is due. If the pile is empty,
        // the loop ends with the employee still first in line, and the next arrival resumes the
        // loading.
        if (!load.IsFullByTubes() && (!_pile.Empty() || IsAnotherDue())) continue;
        _employees.pop_front();
        SentOff.Raise(employee);
        // Whoever left no longer counts, so the remaining tubes may need a new call.
        CallEmployee();
    }
}

bool TubeStationEmployeesManager::IsAnotherDue() const {
    return std::any_of(_expected.begin(), _expected.end(), [this](const TubeTimePair& pair) {
        // Compares expected times, not real arrivals. After a tube due at 10, one due at 10.8 is
        // worth waiting for, and one due at 11 is not.
        return std::abs(pair.time - _lastArrivedTube) < TubeTimeLimitation;
    });
}
