/*
 * Shows one look as a card: Init fills it in and parks it small and transparent, Show raises it,
 * and selection lifts it or lets it sink back. A tap is only reported through EventSelected; the
 * listener decides whether the card becomes selected and calls AnimateSelected. Movements left
 * from before are ended first where they would fight over the card's position.
 */
#include "park/skins/window/BuildingSkinCard.h"

#include "config/BuildingSkinsConfig.h"
#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/UIRewardedButton.h"

static const ContentKind<BuildingSkinCard> buildingSkinCardKind;

void BuildingSkinCard::Wake() {
    _lifetime.Add(_button->Clicked.Subscribe([this] { EventSelected.Raise(this); }));
}

void BuildingSkinCard::Init(const SkinData& skin, bool isWorn, RewardedButtonState price) {
    Selected = false;
    _button->SetInteractable(true);
    _previewImage->SetModel("models/" + skin.Preview.name);
    // A modifier below 0.1, such as one left at 0, counts as x1.
    const double multiplier = skin.IncomeModifier < 0.1f ? 1 : static_cast<double>(skin.IncomeModifier);
    _multiplierText->SetText("x" + DoubleConverter::CutEmptyDecimalPart(
                                       DoubleConverter::ToPrettyString(multiplier, {.showSmallWhenHundred = true})));
    _gainView->SetActive(multiplier > 1);
    _plainView->SetActive(multiplier <= 1);
    // A look that costs an ad is free, too, while the button's state is Free. On a worn look
    // neither the paid views nor the free one show.
    const bool isFree = skin.IsFree || price == RewardedButtonState::Free;
    for (const Ref<Object>& view : _paidViews) view->SetActive(!isFree && !isWorn);
    _priceIcon->SetIcon(price == RewardedButtonState::Ticket ? "Ticket" : "Film");
    _freeView->SetActive(isFree && !isWorn);
    _wornView->SetActive(isWorn);
    _selectedView->SetActive(false);
    _showSequence.Kill();
    _needs->tweens.Kill(*_rect);
    _needs->tweens.Kill(*_canvasGroup);
    _rect->SetAnchoredPosition({0, 0});
    _canvasGroup->_alpha = 0;
    Owner().SetLocalScale({0.5f, 0.5f, 1});
}

void BuildingSkinCard::Show() {
    const double time = static_cast<double>(_time);
    Tweens& tweens = _needs->tweens;
    // Insert counts from the start of the sequence. With the default values the card is opaque
    // after 0.24 s and full size after 0.45 s; it rises to 612 + 60 = 672 by 0.5 s and settles at
    // 612 by 1.1 s.
    _showSequence =
        tweens.InOrder()
            .Append(FadeTo(tweens, *_canvasGroup, 1, 0.24 * time).With(Ease::InSine))
            .Insert(0, MoveTo(tweens, *_rect, Axis::Y, _targetY + _overshoot, 0.5 * time).With(Ease::OutSine))
            .Insert(0, tweens.Scale(Owner(), Axis::X, 1, 0.45 * time).With(Ease::OutSine))
            .Insert(0, tweens.Scale(Owner(), Axis::Y, 1, 0.45 * time))
            .Insert(0.5 * time,
                    MoveTo(tweens, *_rect, Axis::Y, _targetY, 0.6 * time).With({Ease::OutBack, _overshoot2}));
}

Tween BuildingSkinCard::Hide() {
    const double time = static_cast<double>(_time);
    _showSequence.Kill();
    _needs->tweens.Kill(*_rect);
    FadeTo(_needs->tweens, *_canvasGroup, 0, 0.24 * time).With(Ease::InQuad); // before the foot's buttons
    // This is the tween to wait for: it takes 0.4 of _time and so outlasts the fade with its 0.24.
    return MoveTo(_needs->tweens, *_rect, Axis::Y, -_rect->Size().y / 2, 0.4 * time).With({Ease::InBack, 4});
}

void BuildingSkinCard::AnimateSelected() {
    Selected = true;
    _button->SetInteractable(false); // choosing it again does nothing, without a sound
    _selectedView->SetActive(true);
    // Selection may come while the card is still rising. The sequence would pull it back to
    // _targetY, so it ends here, and the alpha and scale it had not reached yet are set by hand.
    _showSequence.Kill();
    _needs->tweens.Kill(*_rect);
    _canvasGroup->_alpha = 1;
    Owner().SetLocalScale(Vec3(1));
    static constexpr float Lifted = 80; // units
    MoveTo(_needs->tweens, *_rect, Axis::Y, _targetY + Lifted, 0.35 * static_cast<double>(_time)).With(Ease::OutSine);
}

void BuildingSkinCard::AnimateUnselected() {
    Selected = false;
    _button->SetInteractable(true);
    _selectedView->SetActive(false);
    // The lift may still be under way; the entry sequence was already ended by AnimateSelected.
    _needs->tweens.Kill(*_rect);
    MoveTo(_needs->tweens, *_rect, Axis::Y, _targetY, 0.5 * static_cast<double>(_time)).With({Ease::OutBack, 3});
}
