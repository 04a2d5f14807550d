/*
 * Picks the words of the event's opening and closing popups from its progress, config and last
 * result. Where there are numbers to tell, a text is filled in and set with SetText; otherwise a
 * fixed term is enough.
 */
#include "events/icecream/HEAnnouncePopups.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "events/icecream/MHybridEvent.h"
#include "monetisation/offers/OfferContents.h"

static const ContentKind<HEActiveAnnouncePopup> heActiveAnnouncePopupKind;
static const ContentKind<HEEndAnnouncePopup> heEndAnnouncePopupKind;
static const ContentKind<HEComingSoonPopup> heComingSoonPopupKind;

// Who has begun reads how far the stand is.
void HEActiveAnnouncePopup::ShowWords(Label& words) const {
    const HybridEventProgress& progress = _needs->mHybridEvent.Progress();
    const int step = progress.EventLevel().Get();
    const bool hasIceCream = progress.SavedAmount().Get() > 0;
    const HybridEventConfig& config = _needs->mHybridEvent.Config();
    // If FreeSteps were 10, steps 1 to 9 would show the step reached, 0 would say that it began,
    // and 10 or more that it is finished.
    if (step > 0 && step < config.FreeSteps())
        words.SetText(
            _needs->texts.Get(hasIceCream ? "IceCreamGoesOn" : "IceCreamNeedsStars", step, config.MaxEventLevel()));
    else
        words.SetTerm(step == 0 ? "IceCreamBegan" : "IceCreamFinished");
}

void HEEndAnnouncePopup::OnOpened() {
    // The base class goes first, so the words set below are the ones that stay.
    EndAnnouncePopup::OnOpened();
    const MHybridEvent::Result result = _needs->mHybridEvent.LastResult();
    const int steps = _needs->mHybridEvent.Config().MaxEventLevel();
    if (result.reached > 0)
        _words->SetText(_needs->texts.Get("IceCreamResult", result.reached, steps));
    else
        _words->SetTerm("IceCreamOver");
    ShowLeft(result.left);
}
