#include "monetisation/offers/OfferPause.h"

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"

static const ServiceKind<OfferPause> offerPauseKind;

void OfferPause::Begin() { _end = _needs->clock.UnscaledTime() + Length; }
bool OfferPause::IsOver() const { return _needs->clock.UnscaledTime() >= _end; }
