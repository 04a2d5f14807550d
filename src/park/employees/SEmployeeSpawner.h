#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "core/systems/BaseSystem.h"
#include "engine/content/Templates.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/EmployeeSpawnInfo.h"

class MPool;
class Random;
struct LevelStats;
struct UnpackingParams;

// Who works in the parks, from assets/config/Employees.json.
class EmployeeSpawnerConfig {
public:
    std::vector<TemplateOf<PooledEmployeeInfo>> _playerTemplates, _employeeTemplates;

    void Construct(Templates& templates) { templates.ReadInto(*this, "config/Employees"); }
    static constexpr auto Inject = &EmployeeSpawnerConfig::Construct;
};
BOOST_DESCRIBE_STRUCT(EmployeeSpawnerConfig, (), (_playerTemplates, _employeeTemplates))

// Spawns the player's character and the employees. Those hired in play come in a box.
class SEmployeeSpawner : public BaseSystem<EmployeeSpawnInfo> {
private:
    Task<> OnSystemEnable() override;
    void AddNewEmployees(int employeeAmount, const UnpackingParams& unpacking);
    EmployeeInfo& Spawn(int index, bool isPlayer, const std::vector<TemplateOf<PooledEmployeeInfo>>& templates,
                        const std::string& instanceName) const;

    friend Container;
    struct Needs {
        MPool& mPool;
        Random& random;
        const LevelStats& levelStats;
        const EmployeeSpawnerConfig& employeeSpawnerConfig;
    };
    Given<Needs> _needs;
    int _employeeCount = 0, _playerCount = 0;
};
