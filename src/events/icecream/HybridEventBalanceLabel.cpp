/*
 * Ties a label to the ice cream that the player has yet to serve, from Enable on until Disable
 * stops the following.
 */
#include "events/icecream/HybridEventBalanceLabel.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "events/icecream/MHybridEvent.h"

static const ContentKind<HybridEventBalanceLabel> hybridEventBalanceLabelKind;

void HybridEventBalanceLabel::Enable() { Follow(_needs->mHybridEvent.Progress().SavedAmount()); }

void HybridEventBalanceLabel::Disable() {
    BalanceIncomeElement::Disable();
    StopFollowing();
}
