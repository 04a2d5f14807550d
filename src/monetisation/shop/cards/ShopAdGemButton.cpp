#include "monetisation/shop/cards/ShopAdGemButton.h"

#include <spdlog/spdlog.h>

#include "config/remote/EmptyListCounts.h"
#include "config/remote/MRemoteConfig.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "rewards/GemPromise.h"
#include "saves/Records.h"

namespace RemoteKeys {
static const RemoteKey<std::string> ShopGemsForAd{"shop_gems_for_ad"};
} // namespace RemoteKeys
static const EmptyListCounts shopMayGiveNone{RemoteKeys::ShopGemsForAd};

static const ContentKind<ShopAdGemButton> shopAdGemButtonKind;

void ShopAdGemButton::Construct() { Init(); }

void ShopAdGemButton::Init() {
    std::vector<GemForAdJson> buttons;
    const std::string config = _needs->mRemoteConfig.GetStringValue(RemoteKeys::ShopGemsForAd);
    if (config.empty() || !ReadRecord(RemoteKeys::ShopGemsForAd, config, buttons))
        return spdlog::error("cannot parse remote config shop_gems_for_ad");
    const bool isKnown = _id < static_cast<int>(buttons.size());
    Owner().SetActive(isKnown);
    if (!isKnown) return;
    const GemForAdJson& mine = buttons[static_cast<std::size_t>(_id)];
    _gemsAmount = mine.Gems;
    AdAttemptButton::Init(mine.Attempts, mine.Cooldown);
}

void ShopAdGemButton::GiveReward() {
    _gemsReward->Copy(_gemsAmount)->Apply(_needs->rewardEvents, *_startGemsPoint, {});
}

void ShopAdGemButton::UpdateButtonVisual() {
    _promise = _needs->gemPromise.Follow(*_gemsReward->Copy(_gemsAmount), [this](const std::string& gems) {
        _gemsLabel->SetText(_needs->texts.Get("FreeGems", gems));
    });
}
