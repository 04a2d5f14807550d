#pragma once
#include <boost/describe.hpp>

#include "core/stats/AdditionalLevelKey.h"
#include "engine/scene/Component.h"

class GameConfig;
class GameStats;
class MGame;
class MRemoteConfig;
class ParkSession;
class PrefsManager;
class Texts;

// Made before all else in a park: from here on the saves are its own, also when a copy from the cloud has just taken
// their place. Save migration: whoever finds an old record there converts it at once.
struct ParkSaves {
    explicit ParkSaves(PrefsManager& prefs);
};

// Stands first in the scene of a park: begins its session, and chooses the saves and the configuration that all others
// there find.
class ParkSetup : public Component {
public:
    AdditionalLevelKeyType _kind = AdditionalLevelKeyType::Main;

    void Construct(ParkSession& session, AdditionalLevelKey& levelKey, const GameConfig& config,
                   const GameStats& gameStats, Texts& texts, const MRemoteConfig& remotes, const PrefsManager& prefs);
    static constexpr auto Inject = &ParkSetup::Construct;
};
BOOST_DESCRIBE_STRUCT(ParkSetup, (), (_kind))

// Stands last: now that everybody listens, the game makes its level, and the player sees the main screen.
class ParkOpening : public Component {
public:
    Ref<MGame> _game;
    void Wake() override;
};
BOOST_DESCRIBE_STRUCT(ParkOpening, (), (_game))
