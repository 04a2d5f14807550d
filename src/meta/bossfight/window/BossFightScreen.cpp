/*
 * Lists the player's cards on a sheet and shows how far the chosen ones get against the boss's
 * strength. Taps only leave as signals; whoever handles them calls ShowChosen with the whole new
 * choice, and from it the marks, the kinds, the bar and the button are worked out anew. Initialize
 * has to come before the opening, since OnOpened already runs ShowChosen, which divides by the
 * boss's strength. The card views are borrowed from the pool between OnOpened and OnClosed.
 */
#include "meta/bossfight/window/BossFightScreen.h"

#include <algorithm>
#include <cmath>

#include "core/pool/MPool.h"
#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/WidgetMotion.h"
#include "meta/bosses/BossFightConfig.h"
#include "meta/bossfight/BossFightBalance.h"
#include "ui/base/SafeArea.h"
#include "ui/elements/SparkleBurst.h"
#include "ui/elements/StandsOver.h"

static const ContentKind<BossFightScreen> bossFightScreenKind;

static constexpr double FullBarDur = 0.6;            // seconds
static constexpr float OverHat = 4.4f, Leaps = 0.8f; // of where he sits: of what he says, and higher as he laughs

void BossFightScreen::Initialize(const BigFish& boss, Object& place, double bossStrength) {
    _bossName->SetTerm(boss._name);
    _speech->_thing = &place;
    _speech->_point.y = OverHat;
    _bossStrength = bossStrength;
}

void BossFightScreen::OnOpened() {
    Window::OnOpened();
    std::vector<Card> cards;
    for (const Card& card : _needs->metaInventory.Cards()) cards.push_back(card);
    // The negated power puts the strongest first. The config's address breaks ties, so that cards
    // of equal power don't swap places from one opening to the next.
    std::ranges::sort(cards, {}, [](const Card& card) { return std::pair(-card->Power(), &card->Config); });
    for (const Card& card : cards) {
        MetaCardUI& view = _needs->mPool.Get(_cardTemplate, {.parent = _cardsParent.Get()});
        view.Init(card, [this](const Card& clicked) { CardClicked.Raise(clicked); });
        _cards.push_back(&view);
    }
    // The bar fills from where it stands, so what an earlier fight left has to go first.
    // ShowChosen needs the views made above, to mark them.
    _fillingBar->_fill = 0;
    ShowChosen({});
    _leave->SetActive(true);
}

void BossFightScreen::SubscribeEvents() {
    _openedDisposable.Add(_fightButton->Clicked.Subscribe([this] { FightClicked.Raise(); }));
    _openedDisposable.Add(_edges->UpdatedSafeArea.Subscribe([this] { FitSheet(); }));
    FitSheet();
}

// As high as the cards need. What a banner takes below is missing for them: above, his desk stays free.
void BossFightScreen::FitSheet() const {
    // The lower anchor is a share of the screen's height: 0.05 of 2000 units takes 100.
    const float taken = _edges->Owner().Find<Rect>()->GetAnchors().low.y * Owner().Find<Rect>()->Size().y;
    // Has to precede the reading of the parent's size below, which would otherwise miss cards that
    // were just added.
    _cardsParent->Find<LayoutGroup>()->Rebuild();
    // What the sheet needs apart from the list: a sheet of 900 with a list of 500 leaves 400.
    // Cards 700 high then ask for 1100, but with a _height of 1000 and 100 taken the sheet gets
    // 900, and the rest scrolls.
    const float besideCards = _mainRoot->Size().y - _scroll->Owner().Find<Rect>()->Size().y;
    _mainRoot->SetHeight(std::min(_height - taken, besideCards + _cardsParent->Find<Rect>()->Size().y));
}

void BossFightScreen::OnClosed() {
    Window::OnClosed();
    _pulse.Kill();
    // The list is emptied before the first view is freed, so FirstBossCard gives null from then on
    // and not a view that is back in the pool.
    for (MetaCardUI* card : std::exchange(_cards, {})) _needs->mPool.Free(*card);
}

void BossFightScreen::Say(const std::string& term) {
    Object& bubble = _speech->Owner();
    bubble.FindBelow<Label>()->SetTerm(term);
    SwitchSpeechTo(true);
    Moving().Kill(bubble);
    Moving().Scale(bubble, Vec3(1), 0.3).From(Vec3(0)).With(Ease::OutBack).ForShow();
}

// His name would be in its way.
void BossFightScreen::SwitchSpeechTo(bool isShown) const {
    // The name's parent is switched, not the label alone, so what surrounds the name goes with it.
    _speech->Owner().SetActive(isShown);
    _bossName->Owner().Parent()->SetActive(!isShown);
}

// Static, because BossLoseScreen and WantedPower write the same pair of numbers without a screen
// of this kind.
std::string BossFightScreen::StrengthOf(double strength, double bossStrength) {
    const auto pretty = [](double power) {
        return DoubleConverter::ToPrettyString(power, {.showSmallAmounts = false});
    };
    return pretty(strength) + "/" + pretty(bossStrength);
}

void BossFightScreen::ShowChosen(const std::vector<const MetaCard*>& cards) {
    for (const MetaCardUI* view : _cards)
        SwitchSelectionTo(*view, std::ranges::count(cards, view->ShownCard().get()) > 0);
    _fightButton->SetInteractable(!cards.empty());
    _fightButton->Owner().Find<Panel>()->SetEnabled(!cards.empty()); // without ideas it only says what to do
    if (!cards.empty()) SwitchSpeechTo(false);
    ShowKinds(cards);

    const double strength = BossFightBalance::GetPlayerStrength(cards);
    // Capped for the bar alone: 50 against 40 fills it to 1, while the text still tells both
    // numbers.
    const auto part = static_cast<float>(std::min(strength / _bossStrength, 1.));
    _barDescription->SetText(StrengthOf(strength, _bossStrength));
    _pulse.Kill();
    Moving().Kill(_barDescription->Owner());
    Moving().PunchScale(_barDescription->Owner(), Vec3(0.12f, 0.2f, 0), 0.2, 2).ForShow();
    const bool isTooWeak = strength < _bossStrength;
    // Being too weak shows at once, but being strong enough only when the bar has arrived, in Then
    // below.
    if (isTooWeak) SetReached(false);
    // An earlier filling would otherwise go on beside the new one, and could at its end announce
    // success for cards that were taken back meanwhile.
    Moving().Kill(*_fillingBar);
    // The time follows the distance, so the pace stays the same: from 0.25 to 0.75 takes 0.6 * 0.5
    // = 0.3 seconds.
    FillTo(Moving(), *_fillingBar, part, FullBarDur * static_cast<double>(std::abs(part - _fillingBar->_fill)))
        .With(Ease::InOutQuad)
        .ForShow()
        .Then([this, isTooWeak] {
            if (!isTooWeak) SetReached(true);
        })
        .While(WhileActive());
    _fightButton->Owner().FindBelow<Label>()->SetTerm(cards.empty() ? "PickIdeas"
                                                      : isTooWeak   ? "PitchAnyway"
                                                                    : "Pitch");
}

// One that is taken back jumps.
void BossFightScreen::SwitchSelectionTo(const MetaCardUI& view, bool isSelected) {
    Object& chosen = *view.Owner().FindPath("Chosen");
    // Asked before the mark changes below: only a card that was chosen until now jumps, not the
    // others that stay unchosen.
    if (chosen.IsActiveItself() && !isSelected) {
        Moving().Kill(view.Owner());
        Moving().PunchScale(view.Owner(), Vec3(0.12f), 0.25, 2).While(view.WhileActive());
    }
    chosen.SetActive(isSelected);
}

// Those of one kind lie side by side, the more frequent ones first: they help each other.
void BossFightScreen::ShowKinds(const std::vector<const MetaCard*>& cards) {
    std::vector<MetaCardType> kinds;
    for (const MetaCard* card : cards) kinds.push_back(card->Config.Type);
    // Counts in a copy, as the sort moves the elements of kinds about while it asks. The kind
    // itself is the second key: with two each of A and B, the counts tie, and without it they
    // could mix.
    std::ranges::sort(kinds, std::greater(), [all = kinds](MetaCardType kind) {
        return std::pair(std::ranges::count(all, kind), static_cast<int>(kind));
    });
    for (std::size_t i = 0; i < _cardComboImages.size(); ++i) {
        Image& image = *_cardComboImages[i];
        const bool wasThere = image.Owner().IsActiveItself(), isThere = i < kinds.size();
        image.Owner().SetActive(isThere);
        if (!isThere) continue;
        const IconName& icon = _needs->metaConfig.TypeIcons.at(kinds[i]).Icon;
        // The exchange stores the icon in any case. Only an image that was hidden or shows another
        // kind now pops up; the rest stay still.
        if (std::exchange(image._icon, icon) == icon && wasThere) continue;
        Moving().Scale(image.Owner(), Vec3(1), 0.25).From(Vec3(0.1f)).With(Ease::OutBack).ForShow();
    }
    // Rounded, not cut: a coefficient of 1.15 can give 14.99 here, which has to read +15%.
    const long bonus = std::lrint((BossFightBalance::GetAdditionalCoefficient(cards) - 1) * 100);
    _coefficientLabel->SetText("+" + std::to_string(bonus) + "%");
    _coefficientLabel->_color = bonus > 0 ? _bonusColor : _noBonusColor;
}

void BossFightScreen::SetReached(bool isReached) {
    const bool wasReached = _completedBossRequirement->IsActiveItself();
    _completedBossRequirement->SetActive(isReached);
    _idlePS->SetActive(isReached);
    _fillingBar->_tone = isReached ? Tone::Green : Tone::Blue;
    _fightButton->Owner().Find<Panel>()->_tone = isReached ? Tone::Green : Tone::White;
    if (!isReached) return;
    // Comes before the check of wasReached, since ShowChosen kills the pulse at each change: a
    // choice that stays strong enough needs it again, but not the burst.
    StartPulse();
    if (wasReached) return;
    Moving().Scale(*_completedBossRequirement, Vec3(1), 0.2).From(Vec3(0.2f)).With(Ease::OutBack).ForShow();
    _onCompletedPS->Play();
}

void BossFightScreen::StartPulse() {
    static constexpr double Swells = 0.25, StartDelay = 0.25; // seconds
    const auto swell = [this](float part) {
        _lightningIcon->SetLocalScale(Vec3(1 + 0.2f * part));
        _lightningIcon->SetLocalRotation(Turned({0, 0, -10 * part}));
        _barDescription->Owner().SetLocalScale(Vec3(1) + part * Vec3(0.06f, 0.12f, 0));
    };
    // Runs until it is killed, so the handle is kept for ShowChosen and OnClosed. It scales the
    // same label as the punch in ShowChosen, and the two must not run at once.
    _pulse = Moving().Value(0, 1, Swells, swell).With(Ease::InOutSine);
    _pulse.BackAndForth().Forever().After(StartDelay).On(*this).ForShow();
}

Vec2 BossFightScreen::HiddenPlace() const {
    static constexpr float Beyond = 620; // units that something sticks out of it, and that a banner may lift it by
    // Depends on the sheet's height at the time of the call: 900 units high, it goes to -1520.
    return {0, -_mainRoot->Size().y - Beyond};
}

void BossFightScreen::SwitchMainRootTo(bool isShown) const {
    _mainRoot->SetAnchoredPosition(isShown ? Vec2(0) : HiddenPlace());
}

void BossFightScreen::AnimateShow() { MoveTo(Moving(), *_mainRoot, Vec2(0), SlideTime).With({Ease::OutBack, 0.8f}); }

// The next Initialize puts the speech back to its height, and OnOpened shows _leave again.
void BossFightScreen::HideUI() {
    _leave->SetActive(false);
    _speech->_point.y = OverHat + Leaps;
    MoveTo(Moving(), *_mainRoot, HiddenPlace(), SlideTime).With(Ease::InQuad);
}
