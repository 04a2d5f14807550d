#include "rewards/travelbox/RewardedTravelBoxGameScreenButton.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/FlyingWorldTicket.h"

static const ContentKind<RewardedTravelBoxGameScreenButton> rewardedTravelBoxGameScreenButtonKind;

void RewardedTravelBoxGameScreenButton::SwitchOutlookTo(RewardedButtonState state) const {
    const bool isFree = state == RewardedButtonState::Free, isTicketed = state == RewardedButtonState::Ticket;
    const RewardedButtonLook& look = isFree ? _freeLook : isTicketed ? _ticket : _ready;
    _adIcon->SetIcon(look.icon.name);
    ShowText(*_buttonText, look.text);
    _adIcon->Owner().Find<Rect>()->SetSize(isFree ? _freeSize : isTicketed ? _ticketedSize : _regularSize);
}
