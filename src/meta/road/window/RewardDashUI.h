#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class DashBalance;
class Dashes;
class IdleRunningProgress;
class Label;
class RewardedDashAttemptController;
class Texts;
class UIRewardedButton;
struct LevelStats;

// Three dashes for an ad. It comes up only while the next one is too dear.
class RewardDashUI : public Component {
public:
    Ref<Object> _mainBlock;
    Ref<UIRewardedButton> _rewardedButton; // there while some are left
    Ref<Object> _pause;                    // else
    Ref<Label> _availableTMP, _timerTMP;   // how many are left; when there are more
    Ref<Label> _priceSumTMP;               // what those dashes would cost

    bool CanBeUsed() const; // now

    void Enable() override;
    void Update() override;
    void Disable() override { _enabled.Clear(); }

private:
    bool IsOfferNeeded() const;
    void Refresh();
    void ShowLeft(int left);
    void Offer(); // once, until it was taken or has to come again

    friend Container;
    struct Needs {
        Dashes& dashes;
        const DashBalance& dashBalance;
        const IdleRunningProgress& idleRunningProgress;
        const RewardedDashAttemptController& rewardedDashAttemptController;
        const LevelStats& levelStats;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(RewardDashUI, (), (_mainBlock, _rewardedButton, _pause, _availableTMP, _timerTMP, _priceSumTMP))
