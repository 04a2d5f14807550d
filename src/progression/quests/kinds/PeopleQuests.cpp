#include "progression/quests/kinds/PeopleQuests.h"

#include <cmath>

#include "config/LevelConfig.h"
#include "core/stats/LevelStats.h"
#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "park/buildings/BuildingComponent.h"
#include "park/employees/SEmployee.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"

static const EntryKind<Quest, AddEmployeeQuest, AddVisitorQuest, PushEmployeeQuest, ServeVisitorQuest> peopleQuests;

// How many people the upgrades of a kind add.
template <class Upgrade>
static double PeopleOf(const auto& upgrades) {
    double people = 0;
    for (const BaseLevelUpgrade* upgrade : upgrades)
        if (const auto* adds = dynamic_cast<const Upgrade*>(upgrade))
            people += static_cast<double>(std::nearbyint(adds->ProvidedValue()));
    return people;
}

void AddEmployeeQuest::SubscribeToEvents() { CountRises(_needs->levelStats.EmployeeAmount); }
double AddEmployeeQuest::GainedSoFar() const {
    return PeopleOf<AddEmployeeUpgrade>(_needs->levelUpgradeSaveLoader.GetCompletedUpgrades());
}
double AddEmployeeQuest::LeftToGain() const {
    return PeopleOf<AddEmployeeUpgrade>(_needs->levelUpgradeSaveLoader.UncompletedUpgrades);
}

void AddVisitorQuest::SubscribeToEvents() { CountRises(_needs->levelStats.VisitorAmount); }
double AddVisitorQuest::GainedSoFar() const {
    return PeopleOf<AddCustomerUpgrade>(_needs->levelUpgradeSaveLoader.GetCompletedUpgrades());
}
double AddVisitorQuest::LeftToGain() const {
    return PeopleOf<AddCustomerUpgrade>(_needs->levelUpgradeSaveLoader.UncompletedUpgrades);
}

void PushEmployeeQuest::SubscribeToEvents() {
    Follow(_needs->mGame.CharacterPushed.Subscribe([this] { IncreaseProgress(); }));
}

// Somebody to tap; with nobody there, the first building.
ZoomTargetOutput PushEmployeeQuest::GetZoomTarget() const {
    static constexpr float Near = 0.1f;
    if (const EmployeeInfo* employee = SEmployee::FindTargetEmployee(_needs->infos.OfType<EmployeeInfo>()))
        return {employee->Owner().Position(), Near};
    const BuildingComponent& first =
        *_needs->mGame.LevelNow().Buildings.at(_needs->levelConfig._stationSequence.front())->BuildingComponent;
    return {first.OnUpgradeZoomTarget(), first._zoomCoefficient};
}

void ServeVisitorQuest::SubscribeToEvents() {
    Follow(_needs->mGame.VisitorServed.Subscribe([this] { IncreaseProgress(); }));
}
