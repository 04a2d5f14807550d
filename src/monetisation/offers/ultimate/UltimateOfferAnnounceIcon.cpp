#include "monetisation/offers/ultimate/UltimateOfferAnnounceIcon.h"

#include "engine/content/ContentKind.h"
#include "monetisation/offers/ultimate/UltimateOfferController.h"

static const ContentKind<UltimateOfferAnnounceIcon> ultimateOfferAnnounceIconKind;

IAnnounceIconSource* UltimateOfferAnnounceIcon::GetSource() const { return &_needs->ultimateOfferController; }
