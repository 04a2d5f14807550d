#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

// Where a park's employees first stand. Whoever waits at a point is its child.
class EmployeeSpawnInfo : public BaseInfo<EmployeeSpawnInfo> {
public:
    std::vector<Ref<Object>> _playerSpawnPoints, _spawnPoints;
    Color _uniform{0}; // of this park; with no alpha: the usual one

    Object& GetSpawnPoint(int index, bool isPlayer) const; // the first free one; all taken: the one at the index
};
BOOST_DESCRIBE_STRUCT(EmployeeSpawnInfo, (), (_playerSpawnPoints, _spawnPoints, _uniform))
