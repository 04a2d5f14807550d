#pragma once
#include "candyshop/event/MCandyShopEvent.h"

class CandyShopDifficulty;
class CandyShopProgress;
class GameStartEventController;
class MRemoteConfig;
class ParkSession;

// The candy event as the player's own park knows it: its times, and the way in.
class CoreCandyShopModule : public MCandyShopEvent {
public:
    using Super = MCandyShopEvent;

    void Construct(const MRemoteConfig& remotes, MGame& game, const MUI& ui);
    static constexpr auto Inject = &CoreCandyShopModule::Construct;

    void Travel() override;

private:
    bool GoBackThere(); // who ended the game in the bay

    friend Container;
    struct Needs {
        CandyShopDifficulty& candyShopDifficulty;
        CandyShopProgress& candyShopProgress;
        const PrefsManager& prefsManager;
        MSceneLoader& mSceneLoader;
        ParkSession& parkSession;
        GameStartEventController& gameStartEventController;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CoreCandyShopModule, (), ())
