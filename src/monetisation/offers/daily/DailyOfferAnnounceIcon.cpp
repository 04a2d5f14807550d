#include "monetisation/offers/daily/DailyOfferAnnounceIcon.h"

#include "engine/content/ContentKind.h"
#include "monetisation/offers/daily/DailyOffer.h"

static const ContentKind<DailyOfferAnnounceIcon> dailyOfferAnnounceIconKind;

IAnnounceIconSource* DailyOfferAnnounceIcon::GetSource() const { return Owner().Find<DailyOffer>(); }
