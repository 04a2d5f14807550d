#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/content/Names.h"
#include "engine/motion/Curve.h"

class Container;
class IEventTimer;
class ILeaderboardProgress;
class PrefsManager;
class Random;
class Templates;
class Texts;

// A document of an event.
struct FakeLeaderBoardConfig {
    int _fakePlayerAmount = 100;
    DocumentName _nicknames;
    Curve _randomCoefficientCurve; // from the quickest rival, 0, to the slowest, 1: how often they could finish in time
};
BOOST_DESCRIBE_STRUCT(FakeLeaderBoardConfig, (), (_fakePlayerAmount, _nicknames, _randomCoefficientCurve))

struct FakePlayerData {
    std::string _name;
    float _passingTime = 0;       // seconds that all of the event takes them
    float _startPassingDelay = 0; // seconds; only kept
};
BOOST_DESCRIBE_STRUCT(FakePlayerData, (), (_name, _passingTime, _startPassingDelay))

struct LeaderBoardRow {
    std::string name;
    float percent = 0;
    float passingTime = 0; // seconds
    bool isPlayer = false;
};

// The leaderboard of an event. Its players are made up on this device as it begins, and get on by the clock.
class MFakeLeaderBoard {
public:
    struct Keys { // of the rivals, and of whether the player has seen them
        std::string_view playerData;
        std::string_view boardData;
    };
    MFakeLeaderBoard(Container& process, std::string config, const Keys& keys, const ILeaderboardProgress& progress);

    void LoadSavedData(const IEventTimer& timer); // the event takes place
    void ClearData();                             // it doesn't any more

    std::vector<LeaderBoardRow> SortedRows() const; // as they stand now, the first one first
    int PlaceOfPlayer() const;                      // 1 is the first
    bool TakeFirstLook();                           // true once

private:
    std::vector<FakePlayerData> CreateAllPlayersData(double activeTiming) const;

    Templates& _templates;
    Random& _random;
    PrefsManager& _prefs;
    Texts& _texts;
    const std::string _config;
    const Keys _keys;
    const ILeaderboardProgress& _progress;
    const IEventTimer* _timer = nullptr; // once it has ended, nobody gets on
    std::vector<FakePlayerData> _players;
    float _eventDuration = 0; // seconds
};
