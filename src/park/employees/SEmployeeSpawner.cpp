#include "park/employees/SEmployeeSpawner.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "engine/world/models/Figure.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/UnpackingInfo.h"

static const ContentKind<SEmployeeSpawner> sEmployeeSpawnerKind;
static const ServiceKind<EmployeeSpawnerConfig> employeeSpawnerConfigKind;
static const DocumentKind employeesKind("config/Employees", &ReadAs<EmployeeSpawnerConfig>);

Task<> SEmployeeSpawner::OnSystemEnable() {
    co_await Frames{1};
    EmployeeInfo& player = Spawn(_playerCount++, true, _needs->employeeSpawnerConfig._playerTemplates, "Player");
    player.UnpackingInfo->UnpackingParams.Set(UnpackingInfo::InitialUnpackingParams);
    AddNewEmployees(_needs->levelStats.EmployeeAmount.Get(), UnpackingInfo::InitialUnpackingParams);
    LifetimeDisposables.Add(_needs->levelStats.EmployeeAmount.SubscribeChanges(
        [this](int amount) { AddNewEmployees(amount, UnpackingInfo::PackedUnpackingParams); }));
}

void SEmployeeSpawner::AddNewEmployees(int employeeAmount, const UnpackingParams& unpacking) {
    for (int i = _employeeCount; i < employeeAmount; ++i)
        Spawn(i + _playerCount, false, _needs->employeeSpawnerConfig._employeeTemplates, "Employee")
            .UnpackingInfo->UnpackingParams.Set(unpacking);
    _employeeCount = std::max(_employeeCount, employeeAmount); // nobody is sent away
}

EmployeeInfo& SEmployeeSpawner::Spawn(int index, bool isPlayer,
                                      const std::vector<TemplateOf<PooledEmployeeInfo>>& templates,
                                      const std::string& instanceName) const {
    const EmployeeSpawnInfo& park = **All<EmployeeSpawnInfo>().begin();
    Object& point = park.GetSpawnPoint(index, isPlayer);
    PooledEmployeeInfo& pooled =
        _needs->mPool.Get(_needs->random.Pick("EmployeeTemplate", templates),
                          {.parent = &point, .position = point.Position(), .rotation = point.Rotation()});
    Object& body = pooled.Owner();
    body.name = instanceName + " " + std::to_string(_needs->random.Whole("EmployeeName", 1, 101));
    if (!isPlayer && park._uniform.a > 0) body.FindBelow<Figure>()->Dye("wear", park._uniform);
    EmployeeInfo& employee = *body.Find<EmployeeInfo>();
    Walker& agent = *employee.CharacterInfo->WalkableComponent->Agent;
    agent.SetEnabled(false); // it was at the pool's place when it woke
    agent.SetEnabled(true);
    employee.LifetimeDisposables.Add(First(
        employee.CharacterInfo->State,
        [](CharacterState state) { return state != CharacterState::Idle && state != CharacterState::Sleeping; },
        [&body, &point](CharacterState) { body.SetParent(*point.Parent(), true); }));
    return employee;
}
