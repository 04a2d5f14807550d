#pragma once
#include "monetisation/ads/UIRewardedButton.h"

struct GlobalBuffStats;

// Offers more income for a while; the boost that was bought for ads makes it stronger.
class BoostOfferRewardedButton : public UIRewardedButton {
public:
    using Super = UIRewardedButton;
    Ref<Label> _multiplierText;

    void Construct(const GlobalBuffStats& buffs) { _buffs = &buffs; }
    static constexpr auto Inject = &BoostOfferRewardedButton::Construct;
    void Wake() override;

private:
    const GlobalBuffStats* _buffs = nullptr;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BoostOfferRewardedButton, (UIRewardedButton), (_multiplierText))
