/*
 * Fills the two windows of the challenge, one for its run and one for its end. The first chooses
 * its words by the progress and the quests, and comes in with an animation in which the arrow's
 * arrival sets off the cards. Wake has to note the resting places beforehand, as the animation
 * moves everything back to them. The second reads the stored last result and hands its rewards to
 * the base window.
 */
#include "events/challenge/ChallengeAnnouncePopups.h"

#include <algorithm>

#include "core/audio/MVibration.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "events/challenge/MChallengeEvent.h"
#include "monetisation/offers/OfferContents.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<ChallengeActiveAnnouncePopup> challengeActiveAnnouncePopupKind;
static const ContentKind<ChallengeEndAnnouncePopup> challengeEndAnnouncePopupKind;

void ChallengeActiveAnnouncePopup::Wake() {
    // Burst pairs positions and cards by index, so both lists keep the same order.
    for (const Ref<Rect>& card : _cards) _cardPositions.push_back(card->AnchoredPosition());
    _arrowPosition = _arrow->AnchoredPosition();
}

// It greets at each start of the game: who has begun reads how far they are, and what comes next.
void ChallengeActiveAnnouncePopup::ShowWords(Label& words) const {
    const ChallengeEventProgress& progress = _needs->mChallengeEvent.Progress();
    const std::vector<Quest*> quests = _needs->mChallengeEvent.QuestsByUrgency();
    const int done = progress.AmountOfGotReward().Get(); // as the list counts
    const bool hasBegun = std::ranges::any_of(quests, [](const Quest* it) { return it->Progress().GainedAmount > 0; });
    // The first case that holds wins. When hasBegun is asked, nothing waits and not everything is
    // paid, so the front quest is the unfinished one nearest to its end. That hasBegun is true
    // also proves that the list isn't empty, which front() needs.
    if (progress.IsChallengeCompleted().Get())
        words.SetTerm("ChallengeWon");
    else if (progress.IsChallengeRewardAvailable().Get())
        words.SetTerm("ChallengeBoxWaits");
    else if (progress.AmountOfNonGotReward().Get() > 0)
        words.SetTerm("ChallengeTake");
    else if (hasBegun)
        words.SetText(_needs->texts.Get("ChallengeGoesOn", done, quests.size(), quests.front()->Description(),
                                        quests.front()->Progress().Text()));
    else
        words.SetTerm("ChallengeBegan");
}

void ChallengeActiveAnnouncePopup::FadeIn() {
    static constexpr double ArrowComes = 0.25, ArrowFlies = 0.2; // seconds
    ActiveAnnouncePopup::FadeIn();
    // Hidden until their turn comes, or they would be seen at their final places before they fly
    // there.
    for (const Ref<Rect>& card : _cards) card->Owner().SetActive(false);
    Object& arrow = _arrow->Owner();
    arrow.SetActive(false);
    Moving()
        .InOrder()
        .CallAt(ArrowComes, [&arrow] { arrow.SetActive(true); })
        .Append(MoveTo(Moving(), *_arrow, _arrowPosition, ArrowFlies).From(_arrowStartPos).With(Ease::InSine))
        .Join(Moving().Scale(arrow, Vec3(1), ArrowFlies).From(Vec3(2)).With(Ease::InSine))
        .Call([this] { Burst(); })
        .While(WhileActive());
}

void ChallengeActiveAnnouncePopup::Burst() {
    _needs->mVibration.VibrateHaptic(HapticPreset::HeavyImpact);
    _particle->Play();
    const CancelToken here = WhileActive();
    PunchTurn(Moving(), _arrow->Owner(), 7, 1, 11).While(here);
    Moving().PunchScale(*_target, Vec3(0.1f), 0.23).While(here);
    // The first half starts out leaning one way and the rest the other: of five cards, 5 / 2 = 2,
    // so two begin at -40 degrees and three at 40.
    for (std::size_t i = 0; i < _cards.size(); ++i) {
        Rect& card = *_cards[i];
        const float leaning = i < _cards.size() / 2 ? -40.f : 40.f; // degrees
        card.Owner().SetActive(true);
        MoveTo(Moving(), card, _cardPositions[i], 1).From(Vec2(0)).With({Ease::OutBack, 1.5f}).While(here);
        Moving().Turn(card.Owner(), Turned({}), 1.8).From(Turned({0, 0, leaning})).With(Ease::OutCubic).While(here);
    }
}

void ChallengeEndAnnouncePopup::OnOpened() {
    EndAnnouncePopup::OnOpened();
    const MChallengeEvent::Result result = _needs->mChallengeEvent.LastResult();
    if (result.done > 0)
        _words->SetText(_needs->texts.Get("ChallengeResult", result.done, result.all, result.place));
    else
        _words->SetTerm("ChallengeOver");
    ShowLeft(result.left);
}
