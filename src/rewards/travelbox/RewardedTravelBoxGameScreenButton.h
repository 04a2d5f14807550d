#pragma once
#include "monetisation/ads/UIRewardedButton.h"

// The travel box on the main screen: white like its neighbours, an icon says how it is paid.
class RewardedTravelBoxGameScreenButton : public UIRewardedButton {
public:
    using Super = UIRewardedButton;
    Vec2 _freeSize{60}, _regularSize{60}, _ticketedSize{60}; // of the icon, units

protected:
    void SwitchOutlookTo(RewardedButtonState state) const override;
};
BOOST_DESCRIBE_STRUCT(RewardedTravelBoxGameScreenButton, (UIRewardedButton), (_freeSize, _regularSize, _ticketedSize))
