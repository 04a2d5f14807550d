#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class MNonConsumables;
class MRemoteConfig;
class TravelBox;
class Tweens;
class UIRewardedButton;

// The travel box on the main screen, as long as there is one for an ad: it comes for a while, and goes for a longer
// one.
class TravelBoxGameScreenOffer : public Component {
public:
    Ref<UIRewardedButton> _rewardedButton;
    float _activeDuration = 60, _cooldownDuration = 180; // seconds

    void Construct(TravelBox& travelBox, const MRemoteConfig& remote);
    static constexpr auto Inject = &TravelBoxGameScreenOffer::Construct;
    void Update() override;

private:
    void SwitchTo(bool isOffered);
    void ShowButton();
    void Hide();
    void Return();
    void GiveReward();

    friend Container;
    struct Needs {
        TravelBox& travelBox;
        const MNonConsumables& mNonConsumables;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _wait;
    Subscriptions _lifetime;
    Subscription _untilFree;
};
BOOST_DESCRIBE_STRUCT(TravelBoxGameScreenOffer, (), (_rewardedButton, _activeDuration, _cooldownDuration))
