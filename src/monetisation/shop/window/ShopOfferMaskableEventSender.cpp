#include "monetisation/shop/window/ShopOfferMaskableEventSender.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Mask.h"
#include "engine/widgets/Rect.h"
#include "monetisation/purchases/ScriptedIapButton.h"

static const ContentKind<ShopOfferMaskableEventSender> shopOfferMaskableEventSenderKind;

void ShopOfferMaskableEventSender::Update() {
    const auto* mask = _graphic->Owner().FindAbove<Mask>();
    if (!mask) return;
    const auto seen = mask->Owner().Find<Rect>()->Corners(), own = _graphic->Corners(); // from the lower left one on
    const bool isSeen = glm::all(glm::lessThan(own[0], seen[2])) && glm::all(glm::lessThan(seen[0], own[2]));
    if (isSeen == _lastCullState) CullStateChanged(!isSeen);
}

void ShopOfferMaskableEventSender::CullStateChanged(bool culled) {
    _lastCullState = culled;
    _isVisible.Set(!culled && Owner().IsActive());
}
