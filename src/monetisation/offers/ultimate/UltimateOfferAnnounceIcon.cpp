#include "engine/content/ContentKind.h"
#include "monetisation/offers/OfferAnnounceIcon.h"
#include "monetisation/offers/ultimate/UltimateOfferController.h"

class UltimateOfferAnnounceIcon : public OfferAnnounceIcon<UltimateOfferController> {};
BOOST_DESCRIBE_STRUCT(UltimateOfferAnnounceIcon, (AnnounceIcon), ())

static const ContentKind<UltimateOfferAnnounceIcon> ultimateOfferAnnounceIconKind;
