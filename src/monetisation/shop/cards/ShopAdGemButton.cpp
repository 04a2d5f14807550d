#include "monetisation/shop/cards/ShopAdGemButton.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "config/remote/BuiltInRemote.h"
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

// Cards that share a number would share their attempts.
static bool IsOnlyOne(Templates& templates, int id) {
    const std::vector<std::string> cards = templates.NamesIn("shop/free");
    return std::ranges::count_if(cards, [&](const std::string& card) {
               json::error_code missing;
               const json::value description(templates.Get(card).description);
               const json::value* other = description.find_pointer("/components/ShopAdGemButton/_id", missing);
               return other && *other == id;
           }) < 2;
}

void ShopAdGemButton::CheckSettings(const ContentCheck& check) const {
    std::vector<GemForAdJson> buttons;
    ReadRecord(RemoteKeys::ShopGemsForAd, BuiltInRemoteText(check.templates, RemoteKeys::ShopGemsForAd), buttons);
    if (_id < 0 || _id >= std::ssize(buttons))
        throw ContentError("/_id", "shop_gems_for_ad in config/Remote.json has no entry for this card");
    if (!IsOnlyOne(check.templates, _id)) throw ContentError("/_id", "another card in shop/free has it, too");
    if (_gemsReward && _gemsReward->_amount != 0)
        throw ContentError("/_gemsReward/_amount", "counts for nothing: shop_gems_for_ad in config/Remote.json has it");
}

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
