#include "events/icecream/HEAnnouncePopups.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "events/icecream/MHybridEvent.h"

static const ContentKind<HEActiveAnnouncePopup> heActiveAnnouncePopupKind;
static const ContentKind<HEEndAnnouncePopup> heEndAnnouncePopupKind;
static const ContentKind<HEComingSoonPopup> heComingSoonPopupKind;

// It greets at each start of the game: who has begun reads how far the stand is.
void HEActiveAnnouncePopup::OnOpened() {
    ActiveAnnouncePopup::OnOpened();
    const int step = _needs->mHybridEvent.Progress().EventLevel().Get();
    const int all = _needs->mHybridEvent.Config().MaxEventLevel();
    Label& words = *_activeRoot->Find<Label>();
    if (step > 0 && step < all)
        words.SetText(_needs->texts.Get("IceCreamGoesOn", step, all));
    else
        words.SetTerm(step == 0 ? "IceCreamBegan" : "IceCreamBuysTreats");
}
