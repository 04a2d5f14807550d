#pragma once
#include "engine/frame/Clock.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class AdEvents;
class MAds;
class PrefsManager;

// Reports a newcomer's 30th, 40th and 50th ad that was watched for a reward, in the first two days.
class AnalyticalRewardCounter {
public:
    static constexpr std::chrono::hours MaxHoursAmount{48};

    void Construct(MAds& mAds);
    static constexpr auto Inject = &AnalyticalRewardCounter::Construct;

private:
    void OnRewardSeen() const;

    friend Container;
    struct Needs {
        AdEvents& adEvents;
        PrefsManager& prefsManager;
        const Clock& clock;
    };
    Given<Needs> _needs;
    Instant _firstDateTime; // of the player's first session
    Subscriptions _lifetime;
};
