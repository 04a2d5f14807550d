#pragma once
#include "monetisation/ads/UIRewardedButton.h"

struct GlobalBuffStats;

// Offers more income for a while; the boost that was bought for ads makes it stronger.
class BoostOfferRewardedButton : public UIRewardedButton {
public:
    using Super = UIRewardedButton;
    Ref<Label> _multiplierText;
    Ref<Label> _minutesText; // how long it lasts
    Ref<Object> _timer;      // what is left of the one that runs

    void Wake() override;
    void SetMinutes(std::string text);
    void ShowTimer(bool on);
    void Rest(bool on); // grey: there is nothing to gain now

private:
    void SwitchOutlookTo(RewardedButtonState state) const override;
    void ShowText(Label& label, const std::string& term) const override;

    friend Container;
    struct Needs {
        const GlobalBuffStats& globalBuffStats;
    };
    Given<Needs> _needs;
    bool _isResting = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BoostOfferRewardedButton, (UIRewardedButton), (_multiplierText, _minutesText, _timer))
