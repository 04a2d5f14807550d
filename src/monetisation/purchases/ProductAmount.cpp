#include "monetisation/purchases/ProductAmount.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "rewards/Reward.h"

static const ContentKind<ProductAmount> productAmountKind;

void ProductAmount::Enable() {
    const auto& rewards = Owner().Find<ShopIAPButton>()->Rewards();
    if (!rewards.empty()) _amount->SetText(rewards.front()->Description());
}
