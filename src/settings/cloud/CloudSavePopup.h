#pragma once
#include "rewards/Reward.h"
#include "ui/base/Window.h"

class Button;
class CloudBootstrapPart;
class GemPromise;
class ParkSession;
class PrefsManager;
class WindowEvents;
struct RewardEvents;

// Leads to the login. The first one that succeeds from here pays some gems.
class CloudSavePopup : public Window {
public:
    using Super = Window;
    static constexpr int SignUpReward = 5; // gems

    Ref<Button> _androidButton, _iosButton; // one of them shows
    Ref<Object> _gemIcon;                   // from there they fly

    WindowType _windowType() const override { return {"CloudSavePopup"}; }

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    bool IsRewarded() const; // once, on this device
    void LogIn();
    void RewardFirstLogin();
    void Reward() const;
    static GemsReward FirstLogin() { return {SignUpReward, GemRewardSource::cloud_sign_up_reward}; }

    friend Container;
    struct Needs {
        CloudBootstrapPart& cloudBootstrapPart;
        WindowEvents& windowEvents;
        ParkSession& parkSession;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
        GemPromise& gemPromise;
    };
    Given<Needs> _needs;
    bool _subbed = false;
    int _gemTimes = 1; // that they count, as the player asked for the login
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CloudSavePopup, (), (_androidButton, _iosButton, _gemIcon))
