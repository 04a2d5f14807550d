/*
 * Decides which ways to pay for a research are on offer and passes the player's choice on to
 * MResearchCenter. While enabled, it works everything out anew in UpdateButtons whenever the
 * books, the gems, the free attempt or the ideas left to find change. With nothing left to find,
 * all four buttons are hidden.
 */
#include "meta/research/ResearchButtons.h"

#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "meta/cards/MetaConfig.h"
#include "meta/cards/MetaInventory.h"
#include "meta/research/MResearchCenter.h"
#include "meta/research/ResearchAttemptController.h"
#include "monetisation/ads/UIRewardedButton.h"

static const ContentKind<ResearchButtons> researchButtonsKind;

void ResearchButtons::Construct() {
    MResearchCenter& research = _needs->mResearchCenter;
    _booksPrice->SetText(_needs->texts.Get("IdeaCostsBooks", _needs->metaConfig._researchPriceBooks));
    _gemsPrice->SetText(std::to_string(MetaConfig::ResearchPriceGems));
    _lifetime.Add(_booksButton->Clicked.Subscribe([&research] { research.BuyWithBooks(); }));
    _lifetime.Add(_freeButton->Clicked.Subscribe([&research] { research.OpenFreeBox(); }));
    _lifetime.Add(_gemsButton->Clicked.Subscribe([&research] { research.BuyWithGems(); }));
}

void ResearchButtons::SwitchToOne(bool isOn) {
    _showsOne = isOn;
    UpdateButtons();
}

void ResearchButtons::Enable() {
    const auto update = [this](const auto&) { UpdateButtons(); };
    _enabled.Add(_needs->researchAttemptController.FreeAttemptAvailable().SubscribeChanges(update));
    _enabled.Add(_needs->gameStats.BusinessBooks.SubscribeChanges(update));
    _enabled.Add(_needs->gameStats.HardBalance().SubscribeChanges(update));
    _enabled.Add(_needs->metaInventory.HasMoreToFind().SubscribeChanges(update));
    // Forgetting the earlier need lets the ad button ping again each time this is enabled.
    _needsAd = false;
    UpdateButtons();
}

void ResearchButtons::UpdateButtons() {
    const bool isWorthIt = _needs->metaInventory.HasMoreToFind().Get();
    const auto show = [isWorthIt](const Component& button, bool isOn) { button.Owner().SetActive(isWorthIt && isOn); };
    const ResearchAttemptController& attempts = _needs->researchAttemptController;
    const bool hasBooks = _needs->gameStats.BusinessBooks.Get() >= _needs->metaConfig._researchPriceBooks;
    // When only one way is shown, a book goes before a free attempt.
    const bool isFree = attempts.FreeAttemptAvailable().Get() && !(_showsOne && hasBooks);
    const bool isNoneLeft = !hasBooks && !isFree;
    show(*_freeButton, isFree && !attempts.IsRewarded());
    // With no book and no free attempt, the books button still stands there, though it can't be
    // pressed; in the mode with one way, gems take its place.
    show(*_booksButton, hasBooks || (isNoneLeft && !_showsOne));
    _booksButton->SetInteractable(hasBooks);
    show(*_gemsButton, isNoneLeft || !_showsOne);
    _gemsButton->SetInteractable(_needs->gameStats.HardBalance().Get() >= MetaConfig::ResearchPriceGems);
    const bool isForAd = isWorthIt && isFree && attempts.IsRewarded();
    // The button is armed only as it goes from hidden to shown, so an update for another reason,
    // such as a new gem balance, leaves its callbacks alone.
    if (isForAd && !_rewardedButton->Owner().IsActiveItself()) ArmAd();
    _rewardedButton->Owner().SetActive(isForAd);
    // The ping comes only when the need begins: no book, and the ad as the free way. Later updates
    // with the same need stay quiet.
    const bool neededAd = std::exchange(_needsAd, isForAd && !hasBooks);
    if (_needsAd && !neededAd) _rewardedButton->PingAdViewInteraction(false);
}

void ResearchButtons::ArmAd() {
    // The first callback opens the box; the second arms the button again with the same pair, so it
    // can be used once more.
    _rewardedButton->Initialize([this] { _needs->mResearchCenter.OpenFreeBox(); },
                                [this] {
                                    ArmAd();
                                    if (_showsOne) _rewardedButton->PingAdViewInteraction(false); // it is offered anew
                                });
}
