#include "engine/content/ContentKind.h"
#include "monetisation/offers/OfferAnnounceIcon.h"
#include "monetisation/offers/starterpack/StarterPackController.h"

class StarterPackAnnounceIcon : public OfferAnnounceIcon<StarterPackController> {};
BOOST_DESCRIBE_STRUCT(StarterPackAnnounceIcon, (AnnounceIcon), ())

static const ContentKind<StarterPackAnnounceIcon> starterPackAnnounceIconKind;
