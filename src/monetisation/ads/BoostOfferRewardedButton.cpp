#include "monetisation/ads/BoostOfferRewardedButton.h"

#include <spdlog/fmt/fmt.h>

#include "economy/buffs/GlobalBuffStats.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"

static const ContentKind<BoostOfferRewardedButton> boostOfferRewardedButtonKind;

static constexpr float Boost = 2; // without any buff

void BoostOfferRewardedButton::Wake() {
    _lifetime.Add(_needs->globalBuffStats.AdCoefficientBuff.Subscribe(
        [this](float buff) { _multiplierText->SetText(fmt::format("x{}", buff * Boost)); }));
}
