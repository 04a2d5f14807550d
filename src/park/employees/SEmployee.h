#pragma once
#include <vector>

#include "core/systems/BaseSystem.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"

class MGame;
class MRemoteConfig;
class MSpeed;
class Tweens;
class WalkableInfo;
struct LevelStats;

// The staff's AI: decides where every employee goes. Spots that want one wait in line; the assistant goes first, then
// whoever is nearest. Who finds no spot stands by at the busiest queue, or dozes and snores.
class SEmployee : public BaseSystem<EmployeeInfo, StationInfo, QueueInfo, AssistantInfo> {
public:
    // What employees do alike in every kind of park.
    static void SetBaseSpeed(WalkableInfo& walkable, const MRemoteConfig& remotes);
    static void FollowSpeeds(EmployeeInfo& employee, const MRemoteConfig& remotes, const LevelStats& levelStats,
                             const MSpeed& mSpeed);
    static Task<> ShowJoy(EmployeeInfo* employee);                                // just out of its box
    static EmployeeInfo* FindFree(const InfoList<EmployeeInfo>& all, Vec3 place); // the assistant, or the nearest
    static EmployeeInfo* FindTargetEmployee(const InfoList<EmployeeInfo>& all);   // to hurry: on the way, or anybody

private:
    Task<> OnSystemEnable() override;
    void OnInfoRegistered(EmployeeInfo& employee) override;
    void OnInfoRegistered(StationInfo& station) override;
    void OnInfoRegistered(QueueInfo& queue) override;

    Task<> OnUnpacked(EmployeeInfo* employee);

    void OnStationWaits(StationInfo& station);
    Task<> GoToStation(EmployeeInfo* employee, StationInfo* station);
    void OnServiceFinished(EmployeeInfo& employee, StationInfo& station);
    bool HandOverToAssistant(EmployeeInfo& employee, StationInfo& station);
    Task<> StepBack(EmployeeInfo* employee);
    void SelectNewStation(EmployeeInfo& employee);

    void OnQueueWaits(QueueInfo& queue);
    void StandBy(EmployeeInfo& employee);

    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
        const MSpeed& mSpeed;
        MGame& mGame;
        const LevelStats& levelStats;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<StationInfo*> _stationsQueue; // that want an employee, the oldest first; one can be in it twice
    std::vector<QueueInfo*> _queues;          // that want one to stand by
};
