#include "monetisation/offers/starterpack/StarterPackAnnounceIcon.h"

#include "engine/content/ContentKind.h"
#include "monetisation/offers/starterpack/StarterPackButton.h"
#include "monetisation/offers/starterpack/StarterPackController.h"

static const ContentKind<StarterPackAnnounceIcon> starterPackAnnounceIconKind;

IAnnounceIconSource* StarterPackAnnounceIcon::GetSource() const { return &_needs->starterPackController; }

void StarterPackAnnounceIcon::SetStartParams() {
    AnnounceIcon::SetStartParams();
    Owner().Find<StarterPackButton>()->Lock();
}

void StarterPackAnnounceIcon::SetEndParams() {
    AnnounceIcon::SetEndParams();
    Owner().Find<StarterPackButton>()->Unlock();
}
