#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/content/Names.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Clock;
class PrefsManager;
class Random;
class Templates;

struct MapLeaderboardPlayerData {
    std::string Name;
    float Playtime = 0; // seconds for all parks
};
BOOST_DESCRIBE_STRUCT(MapLeaderboardPlayerData, (), (Name, Playtime))

// The players whom the map's ranking compares with. They are made up on this device, and grow quicker day by day.
class MapLeaderboardController : public Component {
public:
    static constexpr float NoTime = -1;

    Vec2 _minTime{0}, _maxTime{0}; // seconds of the quickest and the slowest at first, each drawn from a range
    int _dayInterval = 1;          // days without a change
    Vec2 _dayIntervalTimeDelta{0}; // seconds by which somebody gets quicker
    Vec2 _dayIntervalSubtractChance{0};
    int _playersAmount = 99;
    float _cappedTime = 0; // seconds: nobody gets quicker than this
    DocumentName _nicknames;

    const std::vector<MapLeaderboardPlayerData>& LeaderboardData() const { return _leaderboardData; }
    float RegisteredPlayerTime() const { return _registeredPlayerTime; }
    int PlaceOf(float playtime) const; // 1: quicker than all
    bool ShouldShowRedMarker() const { return _lastKnownPlayerIndex != _currentPlayerIndex; }

    void Wake() override;
    void RegisterPlayerLoop(float playtime); // only the best counts
    void UpdateLastKnownPlayerIndex();       // the player sees the place

private:
    void Generate();
    void Rename();
    void GrowQuicker();
    void Save() const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const Clock& clock;
        Random& random;
        Templates& templates;
    };
    Given<Needs> _needs;
    std::vector<MapLeaderboardPlayerData> _leaderboardData;
    float _registeredPlayerTime = NoTime;
    int _lastKnownPlayerIndex = -1, _currentPlayerIndex = -1;
};
BOOST_DESCRIBE_STRUCT(MapLeaderboardController, (),
                      (_minTime, _maxTime, _dayInterval, _dayIntervalTimeDelta, _dayIntervalSubtractChance,
                       _playersAmount, _cappedTime, _nicknames))
