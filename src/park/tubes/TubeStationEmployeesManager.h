#pragma once
#include <deque>
#include <vector>

#include "engine/reactive/ReactiveList.h"

class Clock;
class EmployeeInfo;
class StationInfo;
class Tube;

// Calls an employee for every two tubes in play, loads whoever waits at the pile, and decides when it goes.
class TubeStationEmployeesManager {
public:
    static constexpr double TubeTimeLimitation = 1; // seconds between two tubes that are carried together

    TubeStationEmployeesManager(StationInfo& invokedStation, ReactiveList<Tube*>& pile, const Clock& clock)
        : InvokedStation(invokedStation), _pile(pile), _clock(clock) {}

    StationInfo& InvokedStation;   // where employees come to
    Signal<EmployeeInfo*> SentOff; // with what it carries

    void RegisterIncomingTube(const Tube& tube, float seconds); // until it is at the pile
    void RegisterTubeArrive(const Tube& tube);                  // lies on the pile
    void RegisterEmployeeArrive(EmployeeInfo& employee);

private:
    struct TubeTimePair {
        const Tube* tube;
        double time;
    };
    void CallEmployee();
    void DoEmployeeCheck();
    bool IsAnotherDue() const;

    ReactiveList<Tube*>& _pile;
    const Clock& _clock;
    std::vector<TubeTimePair> _expected;
    double _lastArrivedTube = -1;         // when it was expected; -1: nobody expected it
    std::deque<EmployeeInfo*> _employees; // at the pile; the first one is being loaded
    std::size_t _invokeCount = 0;         // were called and aren't here yet
};
