#include "rewards/daily/window/GiftCard.h"

#include <utility>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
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
    _collectedView->Find<Panel>()->_tint.a = 1;
    for (const GiftView& gift : _gifts) {
        for (Object* shown : {&gift._picture->Owner(), &gift._amount->Owner()}) {
            _needs->tweens.Kill(*shown);
            shown->SetLocalScale(Vec3(1));
        }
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
    static constexpr double Ducks = 0.1, Jumps = 0.2, Stamped = 0.36, Falls = 0.14; // seconds
    const double gives = _usedAt.empty() ? 0.12 : 0.45; // after its jump, until its gifts are leaving
    SetCollectedView();
    SetView(true, true); // it stays golden until it has fallen back
    _collectedView->Find<CanvasGroup>()->_alpha = 0;
    Darken(Ducks + Jumps + gives + Stamped);
    Object& card = Owner();
    card.SetLocalScale(Vec3(_selectedScale));
    Tweens& tweens = _needs->tweens;
    tweens.InOrder()
        .Append(tweens.Scale(card, {1.2f, 0.78f, 1}, Ducks).With(Ease::OutSine))
        .Call([this] {
            ThrowStreamers();
            Empty();
        })
        .Append(tweens.Scale(card, Vec3(_takenScale), Jumps).With({Ease::OutBack, 2.5f}))
        .Pause(gives)
        .Call([this] { Stamp(); })
        .Pause(Stamped)
        .Append(tweens.Scale(card, Vec3(1), Falls).With(Ease::InQuad))
        .Join(FadeTo(tweens, *_collectedView->Find<Panel>(), 1, Falls))
        .Then([this] { Settle(); })
        .On(card);
}

void GiftCard::ThrowStreamers() const {
    Object& around = *Owner().Parent();
    const Vec2 here = Owner().Find<Rect>()->AnchoredPosition();
    SparkleBurst::PlayAt(here, around, _streamers, _needs->mPool);
    Owner().SetPlaceAmongSiblings(around.Children().size() - 1);
    SparkleBurst::PlayAt(here, around, _nearStreamers, _needs->mPool);
}

// A heap melts away while gems jump out of it; a single thing flies off itself. The number says what it was.
void GiftCard::Empty() const {
    static constexpr double Melts = 0.26, Leaves = 0.08, Counts = 0.3; // seconds
    Tweens& tweens = _needs->tweens;
    for (const GiftView& gift : _gifts) {
        tweens.Scale(gift._picture->Owner(), Vec3(0), _usedAt.empty() ? Melts : Leaves).With(Ease::InQuad);
        tweens.PunchScale(gift._amount->Owner(), Vec3(0.5f), Counts, 0, 1);
    }
    if (!_usedAt.empty()) SendGift();
}

// The light opens like an eye, and goes with the evening.
void GiftCard::Darken(double seconds) const {
    static constexpr double Comes = 0.1, Opens = 0.3, Goes = 0.25; // seconds
    Object& around = *Owner().Parent();
    PooledBehaviour& dusk = _needs->mPool.Get(_dusk, {.parent = &around, .localScale = Vec3(0.6f)});
    dusk.Owner().Find<Rect>()->SetAnchoredPosition(Owner().Find<Rect>()->AnchoredPosition());
    Owner().SetPlaceAmongSiblings(around.Children().size() - 1);
    auto& group = *dusk.Owner().Find<CanvasGroup>();
    _needs->tweens.Scale(dusk.Owner(), Vec3(1), Opens).With(Ease::OutCubic).On(dusk);
    FadeTo(_needs->tweens, group, 1, Comes).From(0).On(dusk);
    FadeTo(_needs->tweens, group, 0, Goes).After(seconds).Then([&dusk] { dusk.ReturnToPool(); }).On(dusk);
}

static constexpr float StampedLarge = 1.25f; // its size

// On the golden card, while it is still large: it gives way under it.
void GiftCard::Stamp() const {
    static constexpr double ComesDown = 0.12, GivesWay = 0.14; // seconds
    Tweens& tweens = _needs->tweens;
    _collectedView->Find<Panel>()->_tint.a = 0;
    _collectedView->Find<CanvasGroup>()->_alpha = 1;
    tweens.Scale(*_stamp, Vec3(StampedLarge), ComesDown).From(Vec3(1.6f)).With(Ease::InQuad);
    tweens.PunchScale(Owner(), {0.1f, -0.14f, 0}, GivesWay, 1, 0.5f).After(ComesDown);
}

// It is one of those that were taken.
void GiftCard::Settle() {
    SetView(false, true);
    _needs->tweens.Scale(*_stamp, Vec3(1), 0.15).From(Vec3(StampedLarge));
    _needs->tweens.PunchScale(Owner(), {0.08f, -0.1f, 0}, 0.3, 3, 0.5f);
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
