/*
 * Fills in what the event's announcements say. The end window reads the last event's quests,
 * place, badge and left prizes as it opens, while the opening window chooses its sentence by how
 * many of the current quests are completed.
 */
#include "candyshop/window/CandyShopAnnouncePopups.h"

#include "candyshop/prizes/CandyShopLeftPrizes.h"
#include "candyshop/progress/CandyShopRivals.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "monetisation/offers/OfferContents.h"

static const ContentKind<CandyShopActiveAnnouncePopup> candyShopActiveAnnouncePopupKind;
static const ContentKind<CandyShopEndAnnouncePopup> candyShopEndAnnouncePopupKind;
static const ContentKind<CandyShopComingSoonPopup> candyShopComingSoonPopupKind;

void CandyShopEndAnnouncePopup::OnOpened() {
    EndAnnouncePopup::OnOpened();
    ShowLeft(_needs->candyShopLeftPrizes.Last());
    const CandyShopResult result = _needs->candyShopQuests.LastResult();
    _result->SetActive(result.Done > 0);
    const int place = _needs->candyShopRivals.LastPlace();
    // A place of zero or less stands for none, and the text then leaves it out.
    _questsDone->SetText(place > 0 ? _needs->texts.Get("CandyResult", result.Done, result.All, place)
                                   : _needs->texts.Get("CandyQuestsDone", result.Done, result.All));
    _badge->Owner().SetActive(result.Badge != AchievementTier::None);
    // The icon is looked up only for a real tier; without one the whole badge is hidden.
    if (result.Badge != AchievementTier::None) _badge->SetIcon(MedalOf(result.Badge));
}

// It greets at each start of the game: who has begun reads how far they are.
void CandyShopActiveAnnouncePopup::ShowWords(Label& words) const {
    const int done = _needs->candyShopQuests.CompletedAmount();
    const auto all = std::ssize(_needs->candyShopQuests.CurrentQuests());
    // Of 12 quests, 5 done gives CandyGoesOn with both numbers, none gives CandyBegan and all 12
    // give CandyFinished.
    if (done > 0 && done < all)
        words.SetText(_needs->texts.Get("CandyGoesOn", done, all));
    else
        words.SetTerm(done == 0 ? "CandyBegan" : "CandyFinished");
}
