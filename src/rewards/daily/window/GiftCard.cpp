#include "rewards/daily/window/GiftCard.h"

#include <utility>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "park/screen/GameScreen.h"
#include "rewards/GemPromise.h"
#include "rewards/daily/DailyGift.h"
#include "rewards/daily/window/FlyingGift.h"
#include "ui/base/FlyingElementsCanvas.h"
#include "ui/base/MUI.h"
#include "ui/elements/ButtonUpscaler.h"
#include "ui/elements/SparkleBurst.h"
#include "ui/elements/UIBlinkAnimation.h"
#include "ui/screen/ScreenButton.h"
#include "ui/screen/StackButton.h"

static const ContentKind<GiftCard> giftCardKind;

void GiftCard::ShowGift(std::size_t place, const std::string& picture, const std::string& amount) {
    const GiftView& view = _gifts.at(place);
    view._view->SetActive(true);
    view._picture->SetModel(picture);
    view._amount->SetText(amount);
}

void GiftCard::ShowGifts(std::span<const DailyGift> gifts) {
    _promises.Clear();
    _usedAt = gifts.empty() ? "" : gifts.front()._usedAt;
    for (const GiftView& view : _gifts) view._view->SetActive(false);
    for (std::size_t i = 0; i < gifts.size(); ++i)
        _promises.Add(_needs->gemPromise.Follow(
            *gifts[i]._reward,
            [this, i, picture = gifts[i]._picture.name](const std::string& amount) { ShowGift(i, picture, amount); }));
}

void GiftCard::SetTitle(std::string text) const { _title->SetText(std::move(text)); }

void GiftCard::SetView(bool isGolden, bool isCollected, bool isSelected) {
    _needs->tweens.Kill(Owner());
    _needs->tweens.Kill(*_stamp);
    _stamp->SetLocalScale(Vec3(1));
    _collectedView->Find<CanvasGroup>()->_alpha = 1;
    for (const GiftView& gift : _gifts) {
        _needs->tweens.Kill(gift._picture->Owner());
        gift._picture->Owner().SetLocalScale(Vec3(1));
    }
    _selectedView->SetActive(isGolden);
    _collectedView->SetActive(isCollected);
    _title->_color = isGolden ? _selectedTitleColor : _titleColor;
    for (const auto& bounce : _bounces) bounce->SetEnabled(isSelected);
    if (_blink) _blink->SetEnabled(isSelected);
    if (!isSelected) return Owner().SetLocalScale(Vec3(1));
    _needs->tweens.Scale(Owner(), Vec3(_selectedScale), 0.14);
    Owner().SetPlaceAmongSiblings(Owner().Parent()->Children().size() - 1); // it covers its neighbours
}

void GiftCard::SetWaitingView() { SetView(false, false); }
void GiftCard::SetReadyView() { SetView(true, false); }
void GiftCard::SetSelectedView() { SetView(true, false, true); }
void GiftCard::SetCollectedView() {
    _promises.Clear(); // what it brought stays
    SetView(false, true);
}

void GiftCard::Take() {
    static constexpr double Ducks = 0.07, Jumps = 0.2, Falls = 0.12; // seconds
    const double hangs = _usedAt.empty() ? 0.2 : 0.4;                // until the last of its gifts has left
    SetCollectedView();
    SetView(true, true); // it stays golden until it is stamped
    _collectedView->Find<CanvasGroup>()->_alpha = 0;
    Darken();
    Object& card = Owner();
    card.SetPlaceAmongSiblings(card.Parent()->Children().size() - 1);
    card.SetLocalScale(Vec3(_selectedScale));
    Tweens& tweens = _needs->tweens;
    tweens.InOrder()
        .Append(tweens.Scale(card, {1.15f, 0.9f, 1}, Ducks))
        .Call([this] {
            for (const auto& sparks : _sparks) sparks->Play();
            Empty();
        })
        .Append(tweens.Scale(card, Vec3(_takenScale), Jumps).With({Ease::OutBack, 2.5f}))
        .Pause(hangs)
        .Append(tweens.Scale(card, Vec3(1), Falls).With(Ease::InQuad))
        .Then([this] { Stamp(); })
        .On(card);
}

// What flies off isn't on the card any more.
void GiftCard::Empty() const {
    for (const GiftView& gift : _gifts) _needs->tweens.Scale(gift._picture->Owner(), Vec3(0), 0.12).With(Ease::InQuad);
    if (!_usedAt.empty()) SendGift();
}

void GiftCard::Darken() const {
    static constexpr double Comes = 0.1, Stays = 0.6, Goes = 0.25; // seconds
    PooledBehaviour& dusk = _needs->mPool.Get(_dusk, {.parent = Owner().Parent()});
    dusk.Owner().Find<Rect>()->SetAnchoredPosition(Owner().Find<Rect>()->AnchoredPosition());
    auto& group = *dusk.Owner().Find<CanvasGroup>();
    FadeTo(_needs->tweens, group, 1, Comes).From(0).On(dusk);
    FadeTo(_needs->tweens, group, 0, Goes).After(Stays).Then([&dusk] { dusk.ReturnToPool(); }).On(dusk);
}

void GiftCard::Stamp() {
    SetView(false, true);
    _needs->tweens.PunchScale(Owner(), {0.08f, -0.1f, 0}, 0.3, 3, 0.5f);
    _needs->tweens.Scale(*_stamp, Vec3(1), 0.2).From(Vec3(2.2f)).With(Ease::OutBack);
}

void GiftCard::SendGift() const {
    const Image& picture = *_gifts.front()._picture;
    const ScreenButton& button = _needs->mUI.GetWindow<GameScreen>().Button(_usedAt);
    Object& over = _needs->mUI.FlyingElements().Owner();
    FlyingGift& gift = _needs->mPool.Get(_flying, {.parent = &over});
    const Vec2 here = SwitchToRectTransform(picture.Owner().Find<Rect>()->MiddleOnScreen(), over);
    gift.Owner().Find<Rect>()->SetAnchoredPosition(here);
    gift._picture->SetModel(picture._model.name);
    gift.FlyTo(*button.Owner().FindAbove<StackButton>()->Owner().Find<Rect>());
}

void GiftCard::SetNextView(bool isNext) const { _nextView->SetActive(isNext); }

void GiftCard::Bounce() { _needs->tweens.PunchScale(Owner(), Vec3(0.1f), 0.5, 4, 1).After(1); }
