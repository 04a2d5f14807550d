#pragma once
#include <string>
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/scene/Object.h"

class Label;

// A player in the ranking of the map.
class MapLeaderboardElement : public PooledBehaviour {
public:
    std::vector<Object*> _firstPlacesView; // what the first ones have in place of their number
    Label *_name = nullptr, *_playtime = nullptr, *_seconds = nullptr, *_rank = nullptr;

    void Initialize(const std::string& playerName, float playtime, int index);
    static std::string TimeText(float playtime);

private:
    void ShowTime(const std::string& time) const;
};
BOOST_DESCRIBE_STRUCT(MapLeaderboardElement, (PooledBehaviour), (_firstPlacesView, _name, _playtime, _seconds, _rank))
