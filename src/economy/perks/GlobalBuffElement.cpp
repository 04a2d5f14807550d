/*
 * Shows one perk as a row and sells its next level for gems. Init ties the row to its perk, and
 * UpdateView then reads level, values and price afresh from it, so the row keeps no copy of them.
 * A tap on the button runs through OnClick to the mediator, and a successful purchase starts
 * Celebrate before the texts are updated. Celebrate drives two tweens, a short one that also
 * blocks further taps and a longer one that brings the picture back, while a pooled PerkCheer
 * plays above the row. Calm ends both and is the way back to rest from any moment in between.
 */
#include "economy/perks/GlobalBuffElement.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "economy/perks/PerkCheer.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "engine/widgets/WidgetTouches.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "ui/elements/KindCard.h"

static const ContentKind<GlobalBuffElement> globalBuffElementKind;

// Has to run before UpdateView or a tap, since both follow the pointer that is kept here. The perk
// must outlive the row.
void GlobalBuffElement::Init(GlobalBuffList& buff) {
    _buff = &buff;
    Owner().name = buff.Kind();
    _picture->SetModel(buff._picture.name);
    _card->SetKind(buff._ground);
    _wash->_color = buff._ground;
}

void GlobalBuffElement::OnClosed() {
    Calm(); // it may have been caught in the middle of it
    _buyButton->OnClosed();
}

void GlobalBuffElement::UpdateView() {
    const std::string description = _needs->texts.Get(_buff->_description);
    // LevelNumber() counts from 0 and _fromPark from 1: a perk with _fromPark 3 is of use from
    // LevelNumber() 2 on. Before that the description is wrapped in a text that names the park.
    const bool isOfUse = _needs->gameStats.LevelNumber() + 1 >= _buff->_fromPark;
    _description->SetText(isOfUse ? description : _needs->texts.Get("PerkFromPark", description, _buff->_fromPark));
    const int level = _buff->CurrentAchievedIndex().Get();
    _levelText->SetText(_needs->texts.Get("Level {0}", level));
    _unlockedView->SetActive(level > 0);
    _currentText->SetText(_buff->CurrentValueText());
    _nextText->SetText(_buff->NextValueText());
    _notMaxObjects->SetActive(!_buff->IsMax());
    _maxText->Owner().SetActive(_buff->IsMax());
    UpdateButton();
}

void GlobalBuffElement::SetHero(bool isHero) const {
    static constexpr float Size = 52, HeroSize = 80; // units
    _card->SetHero(isHero);
    _nextText->_size = isHero ? HeroSize : Size;
}

void GlobalBuffElement::Wake() {
    _lifetime.Add(_needs->widgetTouches.Tapped.Subscribe([this](TouchTarget* tapped) { // also while it is grey
        // This handler takes over just when the gems fall short. With 50 gems and a cost of 50 it
        // does nothing, which leaves the purchase to OnClick and keeps one tap from buying twice.
        if (tapped == _buyButton->_innerButton.Get() && _needs->gameStats.HardBalance().Get() < _buff->NextCost())
            _needs->globalBuffMediator.Buy(*_buff);
    }));
}

void GlobalBuffElement::UpdateButton() {
    const int cost = _buff->NextCost();
    // UpdateView comes here again after a purchase, so the previous opening is ended before the
    // button is opened with the new cost and callback.
    _buyButton->OnClosed();
    _buyButton->Owner().SetActive(!_buff->IsMax());
    _price->SetActive(cost > 0);
    _freePrice->SetActive(cost == 0);
    _buyButton->OnOpened({static_cast<float>(cost), [this] { OnClick(); }});
}

void GlobalBuffElement::OnClick() {
    // The block lasts as long as the value rolls in, 0.4 seconds. The stamp runs on after that, so
    // a later tap can buy again while it still plays.
    if (_celebration.IsPlaying()) return; // the price keeps its colour meanwhile
    _needs->mVibration.VibrateHaptic(HapticPreset::Success);
    // Asked before Buy, because afterwards NextCost() speaks of the level that follows the bought
    // one.
    const bool isPaid = _buff->NextCost() > 0;
    // A refused purchase ends here, without sound, celebration or new texts.
    if (!_needs->globalBuffMediator.Buy(*_buff)) return;
    _needs->mAudio.PlaySound(AudioEvent::LevelUpgradePurchase);
    Celebrate(isPaid);
    UpdateView();
}

void GlobalBuffElement::Calm() {
    // The tweens are killed first, or they would write over the resting values set below. Killing
    // alone leaves each part at whatever scale it had reached.
    _celebration.Kill();
    _stamp.Kill();
    for (Object* part : {&_currentText->Owner(), &_picture->Owner(), _unlockedView.Get()}) part->SetLocalScale(Vec3(1));
    _wash->_tint.a = 0;
    _shine->Owner().SetActive(false);
}

// Its colour fills the row while its picture is out of it, and all of it jumps as that stamps back.
void GlobalBuffElement::Celebrate(bool isPaid) {
    static constexpr double Rolls = 0.4, Swings = 0.4, Shines = 0.45, Fades = 0.5; // seconds
    // The previous stamp may still be running: it takes 0.8 seconds for the fill and up to 0.5 for
    // the fade, 1.3 in all, against the 0.4 that block a tap.
    Calm();
    Tweens& tweens = _needs->tweens;
    Object &value = _currentText->Owner(), &picture = _picture->Owner();
    _celebration = tweens.Scale(value, Vec3(1), Rolls).From({1, 0, 1}).With(Ease::OutBack);

    const auto& window = *Owner().FindAbove<GlobalBuffPopup>(); // before the perks below
    PerkCheer& cheer = _needs->mPool.Get(_cheer, {.parent = &window.Owner()});
    // The cheer hangs on the window and not on the row, so the middle of the row's picture is
    // converted into the window's coordinates. This comes before Play, which measures the way of
    // the gems from where the cheer stands.
    cheer.Owner().Find<Rect>()->SetAnchoredPosition(
        SwitchToRectTransform(picture.Find<Rect>()->MiddleOnScreen(), window.Owner()));
    cheer.Play(_buff->_picture.name, isPaid ? std::optional(window.GemPicture().MiddleOnScreen()) : std::nullopt);
    // Scale 0 hides the picture while its object stays active. The cheer shows a copy of it until
    // the stamp.
    picture.SetLocalScale(Vec3(0));
    _wash->_tint.a = 1;
    // The fill lasts exactly PerkCheer::Stamps, so the row's own picture returns at the moment the
    // cheer hides its copy. A change of that constant moves both together.
    _stamp =
        tweens.InOrder()
            .Append(FillTo(tweens, *_wash, 1, PerkCheer::Stamps).From(0).With(Ease::OutCubic))
            .Call([this, &picture] {
                picture.SetLocalScale(Vec3(1));
                _shine->Owner().SetActive(true);
            })
            .Append(tweens.PunchScale(value, Vec3(0.25f), Swings, 2))
            .Join(tweens.PunchScale(picture, Vec3(0.3f), Swings, 3))
            .Join(tweens.PunchScale(*_unlockedView, Vec3(0.3f), Swings, 3))
            .Join(MoveTo(tweens, *_shine, {_shineTravel, 0}, Shines).From({-_shineTravel, 0}).With(Ease::InOutSine))
            .Join(FadeTo(tweens, *_wash, 0, Fades).With(Ease::InQuad))
            .Call([this] { _shine->Owner().SetActive(false); })
            .On(*this);
}
