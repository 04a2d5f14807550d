#include "monetisation/offers/starterpack/StarterPackAnnounceIcon.h"

#include "engine/content/ContentKind.h"
#include "monetisation/offers/starterpack/StarterPackController.h"

static const ContentKind<StarterPackAnnounceIcon> starterPackAnnounceIconKind;

IAnnounceIconSource* StarterPackAnnounceIcon::GetSource() const { return &_needs->starterPackController; }
