#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "saves/cloud/ApprovedKeys.h"

class BossFight;
class IdleRunningProgress;
class MetaConfig;
class MetaInventory;
class MGame;
class PrefsManager;

// The park's part in Wharf Street: cards and run go on with the player into the next park, and what a boss still owes
// is paid as a park begins.
class SMeta : public Component, public IMakesKeys {
public:
    void Wake() override;
    void AddKeysTo(ApprovedKeys& keys) const override; // one for each card

private:
    Task<> PayOwedReward();

    friend Container;
    struct Needs {
        const MGame& mGame;
        const MetaConfig& metaConfig;
        MetaInventory& metaInventory;
        IdleRunningProgress& idleRunningProgress;
        BossFight& bossFight;
        const PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SMeta, (), ())
