#include "park/employees/EmployeeSpawnInfo.h"

#include "engine/content/ContentKind.h"

static const ContentKind<EmployeeSpawnInfo> employeeSpawnInfoKind;

Object& EmployeeSpawnInfo::GetSpawnPoint(int index, bool isPlayer) const {
    std::vector<Ref<Object>> points;
    if (isPlayer) points = _playerSpawnPoints;
    points.insert(points.end(), _spawnPoints.begin(), _spawnPoints.end());
    for (const auto& point : points)
        if (point->Children().empty()) return *point;
    return *points.at(static_cast<std::size_t>(index) % points.size());
}
