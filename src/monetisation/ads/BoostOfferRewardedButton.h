#pragma once
#include "monetisation/ads/UIRewardedButton.h"

struct GlobalBuffStats;

// Offers more income for a while; the boost that was bought for ads makes it stronger.
class BoostOfferRewardedButton : public UIRewardedButton {
public:
    using Super = UIRewardedButton;
    Ref<Label> _multiplierText;

    void Wake() override;

private:
    friend Container;
    struct Needs {
        const GlobalBuffStats& globalBuffStats;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BoostOfferRewardedButton, (UIRewardedButton), (_multiplierText))
