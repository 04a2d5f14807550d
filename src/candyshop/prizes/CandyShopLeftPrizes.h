#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "events/announcing/LeftRewards.h"

class CandyMachineVisit;
class CandyShopProgress;
class CandyShopQuestPayment;
class GemPromise;
class PrefsManager;

// What was won in Sweet Bay and not taken by the end of the event: the player has it at home. It is one write with the
// end, so it comes once.
class CandyShopLeftPrizes : public Component {
public:
    void Construct(CandyShopProgress& progress);
    static constexpr auto Inject = &CandyShopLeftPrizes::Construct;
    void OnDestroy() override { _lifetime.Clear(); }

    LeftRewards Last() const; // of the event that ended last

private:
    void Give() const;

    friend Container;
    struct Needs {
        const CandyShopQuestPayment& candyShopQuestPayment;
        CandyMachineVisit& candyMachineVisit;
        const GemPromise& gemPromise;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CandyShopLeftPrizes, (), ())
