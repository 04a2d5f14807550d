#pragma once
#include <string_view>

#include "engine/scene/Given.h"

class Application;
class Container;
class GameConfig;
class GameStats;
class IdleCurrencyController;
class IdleRunningProgress;
class LevelConfig;
class MetaEvents;
class MetaInventory;
class MPrefabLoader;
class MRemoteConfig;
class PrefsManager;
template <class... T>
class EventOf;

// Whether Wharf Street and its cards exist for this player. Each park asks anew, before anything else is made in it.
class MetaChecker {
public:
    explicit MetaChecker(bool canCheck) : _canCheck(canCheck) {} // false: the park of an event has no street

    void Construct(); // gives those a new beginning who came into another park before they won their first boss
    static constexpr auto Inject = &MetaChecker::Construct;

    bool UseMeta() const; // decides, and keeps it, for who wasn't asked before

private:
    bool IsAdmitting() const;
    bool GetInnerUseMeta() const;
    bool Check() const;
    int StarsLevel() const;
    bool IsBeforeFirstBoss() const;
    bool IsBrokenPlayer() const;
    void Repair(std::string_view flag, const EventOf<int>& report) const;

    friend Container;
    struct Needs {
        const Application& application;
        const GameConfig& gameConfig;
        const LevelConfig& levelConfig;
        const MPrefabLoader& mPrefabLoader;
        const MRemoteConfig& mRemoteConfig;
        PrefsManager& prefsManager;
        GameStats& gameStats;
        MetaInventory& metaInventory;
        IdleRunningProgress& idleRunningProgress;
        IdleCurrencyController& idleCurrencyController;
        const MetaEvents& metaEvents;
    };
    Given<Needs> _needs;
    bool _canCheck;
};
