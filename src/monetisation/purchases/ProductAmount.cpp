#include "monetisation/purchases/ProductAmount.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "rewards/GemPromise.h"

static const ContentKind<ProductAmount> productAmountKind;

void ProductAmount::Enable() {
    const auto& rewards = Owner().Find<ShopIAPButton>()->Rewards();
    if (rewards.empty()) return;
    _enabled.Add(FollowPromise(*rewards.front(), _needs->mBoosters,
                               [this](const std::string& amount) { _amount->SetText(amount); }));
}
