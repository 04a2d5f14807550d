#pragma once
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/frame/Clock.h"
#include "engine/scene/Given.h"

class GameStats;
class IncomeBoosts;
class Infos;
class MQuality;
class MetaInventory;
class OutsideServices;
class PrefsManager;
class SaveStore;
class Screen;
struct LevelStats;
struct OutfitBuffStats;

// What the services know of the player and the park beside the events.
class UserProperties {
public:
    std::vector<std::pair<const char*, std::string>> Read() const;

    void SetLoadTime() { _loadTime = _needs->clock.Now(); } // the loading screen is over
    void CountTime();                                       // with each event: the next one tells of it
    float TimeInGame() const;                               // seconds, of all sessions

private:
    std::string OfDevice(const char* key) const;
    std::string GameLoadedRealtime() const;
    int OpenBuildings() const; // -1: there is no park

    friend Container;
    struct Needs {
        const Clock& clock;
        PrefsManager& prefsManager;
        const SaveStore& saveStore; // what belongs to the device
        const GameStats& gameStats;
        const LevelStats& levelStats;
        Infos& infos;
        const OutfitBuffStats& outfitBuffStats;
        const IncomeBoosts& incomeBoosts;
        const MQuality& mQuality;
        const MetaInventory& metaInventory;
        const OutsideServices& outsideServices;
        const Screen& screen;
    };
    Given<Needs> _needs;
    std::optional<Instant> _loadTime;
    double _countedUntil = 0; // seconds since the start
    float _avgFrameRate = 0;
};
