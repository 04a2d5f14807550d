#include "monetisation/purchases/ProductAmount.h"

#include <algorithm>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "rewards/GemPromise.h"
#include "rewards/boxes/ChestReward.h"

static const ContentKind<ProductAmount> productAmountKind;

void ProductAmount::Enable() {
    const auto& rewards = Owner().Find<ShopIAPButton>()->Rewards();
    const auto counted = std::ranges::find_if(
        rewards, [](const auto& reward) { return !dynamic_cast<const ChestReward*>(reward.get()); });
    if (counted == rewards.end()) return;
    _enabled.Add(_needs->gemPromise.Follow(**counted, [this](const std::string& amount) {
        _amount->SetText(_term.empty() ? amount : _needs->texts.Get(_term, amount));
    }));
}
