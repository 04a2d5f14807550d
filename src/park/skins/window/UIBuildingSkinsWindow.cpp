/*
 * Lets the player pick one of several looks on cards and then keep it, freely or through the
 * rewarded button. InitFirstTime or InitSecondTime must run before the window opens: they copy the
 * looks, decide what is free and place the cards. FadeIn then raises the cards one after another,
 * and OnCardsShown brings in the caption and the fitting button. From then on _selected follows
 * the taps, while _current stays at the look that is worn. Applying raises EventApplied once and
 * closes the window.
 */
#include "park/skins/window/UIBuildingSkinsWindow.h"

#include <algorithm>

#include "core/audio/MAudio.h"
#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "park/skins/window/BuildingSkinCard.h"

static const ContentKind<UIBuildingSkinsWindow> uIBuildingSkinsWindowKind;

void UIBuildingSkinsWindow::CheckSettings(const ContentCheck& check) const {
    for (const std::string& building : check.templates.NamesIn("config/skins")) {
        BuildingSkinsConfig looks;
        check.templates.ReadInto(looks, building);
        // The cards are matched to the looks by position, so a building with more or fewer looks
        // would break InitCards or leave looks without a card.
        if (looks._skins.size() != _cards.size())
            throw ContentError("/_cards", "needs one for each look in " + building);
    }
}

// The very first slide may have a look for nothing that costs an ad elsewhere.
void UIBuildingSkinsWindow::InitFirstTime(const std::vector<SkinData>& skins, StationType stationType) {
    // This is a copy, so what is made free below holds for this opening only.
    _skins = skins;
    const bool isFirstSlide = _needs->gameStats.LevelNumber() == 0 && stationType == StationType::Slide;
    // The first look that isn't free becomes the gift; when there is none, nothing changes.
    const auto paid = std::ranges::find(_skins, false, &SkinData::IsFree);
    if (isFirstSlide && paid != _skins.end()) paid->IsFree = paid->FirstTimeFree = true;
    _current = -1;
    _selected = 0;
    InitCards();
    // The middle card stands at 0 and its neighbours one width and one gap away: at a width of 300
    // they are at -352.7 and 352.7.
    Place(0, -(CardsSpacing + _cards[0]->Rect().Size().x));
    Place(1, 0);
    Place(2, CardsSpacing + _cards[2]->Rect().Size().x);
}

// From then on the player has the choice between what is there and the last, most special look.
void UIBuildingSkinsWindow::InitSecondTime(const std::vector<SkinData>& skins, int currentSkinIndex) {
    _skins = skins;
    // What was free for a new building costs something from now on.
    const auto firstTime = std::ranges::find(_skins, true, &SkinData::FirstTimeFree);
    if (firstTime != _skins.end()) firstTime->IsFree = false;
    // Both are set before InitCards, which marks the worn card by _current.
    _current = _selected = currentSkinIndex;
    InitCards();
    const std::size_t last = _cards.size() - 1;
    const auto current = static_cast<std::size_t>(currentSkinIndex);
    // If the last look is the one that is worn, the first takes the place on the left, so there
    // are still two to choose from. With three cards, look 1 gives cards 1 and 2, and look 2 gives
    // cards 0 and 2.
    const std::size_t left = current == last ? 0 : current;
    // This has to follow InitCards, which activates each card again.
    for (std::size_t i = 0; i < last; ++i) _cards[i]->Owner().SetActive(i == left);
    const float width = _cards[last]->Rect().Size().x;
    Place(left, -(width + CardsSpacing) / 2);
    Place(last, (width + CardsSpacing) / 2);
}

void UIBuildingSkinsWindow::InitCards() {
    // The state is read once, so that the cards agree on the price.
    const RewardedButtonState price = _getButton->State();
    for (std::size_t i = 0; i < _cards.size(); ++i) {
        _cards[i]->Owner().SetActive(true);
        _cards[i]->Init(_skins.at(i), static_cast<int>(i) == _current, price);
    }
    Reset();
}

void UIBuildingSkinsWindow::Place(std::size_t card, float x) {
    Rect& rect = _cards[card]->Rect();
    rect.SetAnchoredPosition({x, rect.AnchoredPosition().y});
}

// Undoes what FadeOut left behind: buttons below the edge and groups at alpha 0. The caption's
// text depends on it, as FadeIn doesn't raise its alpha.
void UIBuildingSkinsWindow::Reset() {
    for (const Object* button : {&_applyButton->Owner(), &_getButton->Owner()})
        button->Find<Rect>()->SetAnchoredPosition({0, _applyButtonStart});
    for (const auto& group : {_vignetteImage, _captionShadeImage, _captionText}) group->_alpha = 1;
    _isApplied = false;
}

// What the building wears already can always be kept.
bool UIBuildingSkinsWindow::CanApplyFreely() const {
    // For a new building _current is -1 and matches no card, so only IsFree counts.
    return _selected == _current || _skins[static_cast<std::size_t>(_selected)].IsFree;
}

void UIBuildingSkinsWindow::ShowSelected() {
    const bool canBeSwapped = _skins[static_cast<std::size_t>(_selected)].CanBeSwapped();
    _hint->SetTerm(_selected == _current ? "LookOfNow" : canBeSwapped ? "LookForNow" : "LookThatStays");
    _applyText->SetTerm(_selected == _current ? "KeepIt" : "ApplyLook");
    // One of the two buttons shows, never both.
    _applyButton->Owner().SetActive(CanApplyFreely());
    _getButton->Owner().SetActive(!CanApplyFreely());
}

void UIBuildingSkinsWindow::SubscribeEvents() {
    for (const Ref<BuildingSkinCard>& card : _cards)
        _openedDisposable.Add(
            card->EventSelected.Subscribe([this](BuildingSkinCard* selected) { OnSkinSelected(*selected); }));
    _openedDisposable.Add(_applyButton->Clicked.Subscribe([this] { OnSkinApplied(); }));
    _getButton->Initialize([this] { OnSkinApplied(); });
}

void UIBuildingSkinsWindow::OnSkinSelected(BuildingSkinCard& card) {
    const auto place = std::ranges::find(_cards, &card, [](const auto& ref) { return ref.Get(); });
    const int index = static_cast<int>(place - _cards.begin());
    // Taps are ignored on the look already selected, after applying, while the rewarded button is
    // locked, and until the cards have appeared, because OnCardsShown selects a card itself.
    if (index == _selected || _isApplied || _getButton->IsLocked() || _appearing.IsPlaying()) return;
    for (const Ref<BuildingSkinCard>& other : _cards)
        if (other->Selected) other->AnimateUnselected();
    card.AnimateSelected();
    _selected = index;
    ShowSelected();
    if (_skins[static_cast<std::size_t>(index)].IncomeModifier > 1)
        _needs->mAudio.PlaySound(AudioEvent::BuildingSkinVipClick);
    EventSelected.Raise(index);
}

void UIBuildingSkinsWindow::OnSkinApplied() {
    if (std::exchange(_isApplied, true)) return; // a second tap while it goes away
    // The listener gets the choice before the window starts to close.
    EventApplied.Raise(_selected);
    CloseByFade();
}

// The buttons and the caption stay away until OnCardsShown.
void UIBuildingSkinsWindow::FadeIn() {
    _applyButton->Owner().SetActive(false);
    _getButton->Owner().SetActive(false);
    _captionText->Owner().SetActive(false);
    _captionShadeImage->_alpha = 0;
    FadeTo(Moving(), *_vignetteImage, 1, 0.2).From(0);
    Sequence cards = Moving().InOrder();
    for (const Ref<BuildingSkinCard>& card : _cards) {
        // Cards that InitSecondTime put aside take no time in the row.
        if (!card->Owner().IsActiveItself()) continue;
        cards.Call([card] { card->Show(); }).Pause(static_cast<double>(_pause));
    }
    // With three cards and a pause of 0.08 they start at 0, 0.08 and 0.16 s, and OnCardsShown
    // follows at 0.24 + 0.07 = 0.31 s, while cards may still be rising.
    _appearing = cards.Pause(0.07).Call([this] { OnCardsShown(); }).On(*this);
}

void UIBuildingSkinsWindow::OnCardsShown() {
    ShowSelected();
    _captionText->Owner().SetActive(true);
    _cards[static_cast<std::size_t>(_selected)]->AnimateSelected();
    if (std::ranges::count(_skins, false, &SkinData::IsFree) > 0) _getButton->PingAdViewInteraction(false);
    // The same test as in ShowSelected, so the button that grows is the one that was just
    // activated.
    Object& button = CanApplyFreely() ? _applyButton->Owner() : _getButton->Owner();
    for (Object* growing : {&button, &_captionText->Owner()})
        Moving().Scale(*growing, Vec3(1), 0.15).From(Vec3(0.3f)).With({Ease::OutBack, 3});
    FadeTo(Moving(), *_captionShadeImage, 1, 0.2).From(0);
}

Tween UIBuildingSkinsWindow::FadeOut() {
    // Otherwise a window closed early would still run OnCardsShown and bring its buttons back.
    _appearing.Kill();
    Sequence all = Moving().InOrder();
    // Everything is inserted at 0 and runs side by side, so the whole lasts as long as its longest
    // part: the cards' 0.4 s at their default _time, against 0.2 s for the vignette.
    for (const Ref<BuildingSkinCard>& card : _cards)
        if (card->Owner().IsActiveItself()) all.Insert(0, card->Hide());
    const float below = -_applyButton->Owner().Find<Rect>()->Size().y / 2;
    for (const Object* button : {&_applyButton->Owner(), &_getButton->Owner()})
        all.Insert(0, MoveTo(Moving(), *button->Find<Rect>(), Axis::Y, below, 0.16).With(Ease::InSine));
    all.Insert(0, FadeTo(Moving(), *_vignetteImage, 0, 0.2).With(Ease::InSine));
    all.Insert(0, FadeTo(Moving(), *_captionText, 0, 0.16));
    all.Insert(0, FadeTo(Moving(), *_captionShadeImage, 0, 0.16));
    return all;
}
