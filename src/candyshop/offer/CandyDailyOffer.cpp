/*
 * Gives the daily offer of the candy park its own save keys and its own popup, and leaves the rest
 * to the base class.
 */
#include "candyshop/offer/CandyDailyOffer.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "saves/PrefKey.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<CandyOfferPopup> candyOfferPopupKind;
static const ContentKind<CandyDailyOffer> candyDailyOfferKind;

namespace PrefKeys {
static const PrefKey<int> CandyOfferIconShown{"CandyOfferIconShown"};
static const PrefKey<int> CandyOfferTakenToday{"CandyOfferTakenToday"};
static const PrefKey<std::string> CandyOfferLastShownDate{"CandyOfferLastShownDate"};
} // namespace PrefKeys

const DailyOffer::SavedAs& CandyDailyOffer::Saved() const {
    // Static, because a reference to it is returned and has to outlive the call. The first two
    // keys have the same type, so swapping them would still compile.
    static const SavedAs own{PrefKeys::CandyOfferIconShown, PrefKeys::CandyOfferTakenToday,
                             PrefKeys::CandyOfferLastShownDate};
    return own;
}
DailyOfferPopup& CandyDailyOffer::Popup() const { return _needs->mUI.GetWindow<CandyOfferPopup>(); }
