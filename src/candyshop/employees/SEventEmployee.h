#pragma once
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "candyshop/stations/EventProductionStation.h"
#include "candyshop/stations/EventReceptionBuilding.h"
#include "candyshop/stations/VisitorOrder.h"
#include "core/systems/BaseSystem.h"
#include "park/employees/EmployeeInfo.h"

class CandyEventLevel;
class CandyMachineBalanceProvider;
class CandyMachineLevelInfo;
class LevelConfig;
class MGame;
class MIncome;
class MPool;
class MRemoteConfig;
class MSpeed;
class ParkMarks;
class Random;
class RunningLevel;
class Tweens;
struct LevelStats;

// The staff of the bay: decides what everybody who works there does. While the player has tokens, all gather at the
// claw machine. Otherwise they take orders, and make what was ordered and carry it to the guest. Whatever changes sends
// one of them to work at most: who has ended a job looks for the next.
class SEventEmployee : public BaseSystem<EventProductionStation, EventReceptionBuilding, EmployeeInfo> {
public:
    Vec3 _carryPoint{0, 0.95f, 0.62f}; // of a sweet, in both hands

private:
    using Order = std::shared_ptr<VisitorOrder>;

    Task<> OnSystemEnable() override;
    void OnInfoRegistered(EventProductionStation& station) override;
    void OnInfoRegistered(EventReceptionBuilding& reception) override;
    void OnInfoRegistered(EmployeeInfo& employee) override;
    Task<> DoInitialEmployee(EmployeeInfo* employee);
    Task<> OnUnpacked(EmployeeInfo* employee);
    void MakeReady(EmployeeInfo& employee); // for the next job

    void SelectNextActivityForEmployee();
    EmployeeInfo* FindNearestSleepingEmployee(const Object& place) const;

    void GatherAtMachine();
    Task<> GoToMachine(EmployeeInfo* employee, Object* point);
    void OnMachineQuitted();
    void LeaveMachine(EmployeeInfo& employee);

    void SelectEmployeeToTakeOrder();
    Task<> TakeOrder(EmployeeInfo* employee, VisitorInfo* visitor, EventReceptionBuilding* reception);
    void GenerateOrder(VisitorInfo& visitor, EventReceptionBuilding& reception);
    StationType GetStationType() const;

    void SelectEmployeeToProcessOrder();
    EventProductionStation* FreeStationFor(StationType kind) const;
    Task<> MakeOrder(EmployeeInfo* employee, Order order, EventProductionStation* station);
    Task<> Produce(EmployeeInfo* employee, EventProductionStation* station, bool isInstant);
    Task<> Deliver(EmployeeInfo* employee, Order order, EventProductionStation* station, bool isInstant);
    void FinishOrder(EmployeeInfo& employee, VisitorOrder& order);

    Task<> Walk(EmployeeInfo* employee, Vec3 place, Vec3 look); // and faces that way

    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
        const LevelConfig& levelConfig;
        const RunningLevel& runningLevel;
        const LevelStats& levelStats;
        const MSpeed& mSpeed;
        const MIncome& mIncome;
        MPool& mPool;
        ParkMarks& parkMarks;
        MGame& mGame;
        CandyMachineBalanceProvider& candyMachineBalanceProvider;
        Random& random;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<VisitorInfo*> _visitorsWithNoOrders; // the first to come first
    std::vector<Order> _orders;                      // with sweets that nobody makes yet, the oldest first
    CandyMachineLevelInfo* _candyMachineLevel = nullptr;
    std::map<EmployeeInfo*, Object*> _atMachine; // with the point that each of them holds
};
BOOST_DESCRIBE_STRUCT(SEventEmployee, (), (_carryPoint))
