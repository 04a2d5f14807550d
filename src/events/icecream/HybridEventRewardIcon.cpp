/*
 * Shows the icon while the event is active and hides it otherwise, following that state while the
 * component is enabled.
 */
#include "events/icecream/HybridEventRewardIcon.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "events/icecream/MHybridEvent.h"

static const ContentKind<HybridEventRewardIcon> hybridEventRewardIconKind;

void HybridEventRewardIcon::Enable() {
    _enabled.Add(
        _needs->mHybridEvent.Progress().IsActive().Subscribe([this](bool isActive) { _icon->SetActive(isActive); }));
}
