#include "monetisation/offers/daily/DailyOfferPopup.h"

#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"

static const ContentKind<DailyOfferPopup> dailyOfferPopupKind;

void DailyOfferPopup::SetOfferParams(Instant dateTime, float duration) {
    _startTime = dateTime;
    _duration = duration;
    Update();
}

void DailyOfferPopup::Update() {
    const std::chrono::duration<float> elapsed = _needs->clock.Now() - _startTime;
    _timeLeftText->SetText(FormatTimeEV3(std::max(0.f, _duration - elapsed.count())));
}
