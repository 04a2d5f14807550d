#include "economy/perks/GlobalBuffElement.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "engine/widgets/WidgetTouches.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<GlobalBuffElement> globalBuffElementKind;

void GlobalBuffElement::Init(GlobalBuffList& buff) {
    _buff = &buff;
    Owner().name = buff.Kind();
    _picture->SetModel(buff._picture.name);
    _ground->_color = buff._ground;
}

void GlobalBuffElement::OnClosed() {
    _celebration.Kill();
    _currentText->Owner().SetLocalScale(Vec3(1)); // it may have been caught in the middle of it
    _buyButton->OnClosed();
}

void GlobalBuffElement::UpdateView() {
    const std::string description = _needs->texts.Get(_buff->_description);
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

void GlobalBuffElement::Wake() {
    _lifetime.Add(_needs->widgetTouches.Tapped.Subscribe([this](TouchTarget* tapped) { // also while it is grey
        if (tapped == _buyButton->_innerButton.Get() && _needs->gameStats.HardBalance().Get() < _buff->NextCost())
            _needs->globalBuffMediator.Buy(*_buff);
    }));
}

void GlobalBuffElement::UpdateButton() {
    const int cost = _buff->NextCost();
    _buyButton->OnClosed();
    _buyButton->Owner().SetActive(!_buff->IsMax());
    _price->SetActive(cost > 0);
    _freePrice->SetActive(cost == 0);
    _buyButton->OnOpened({static_cast<float>(cost), [this] { OnClick(); }});
}

void GlobalBuffElement::OnClick() {
    if (_celebration.IsPlaying()) return; // the price keeps its colour meanwhile
    _needs->mVibration.VibrateHaptic(HapticPreset::Success);
    if (!_needs->globalBuffMediator.Buy(*_buff)) return;
    _needs->mAudio.PlaySound(AudioEvent::LevelUpgradePurchase);
    Celebrate();
    UpdateView();
}

void GlobalBuffElement::Celebrate() {
    static constexpr double Jumps = 0.4; // seconds
    Tweens& tweens = _needs->tweens;
    Object& value = _currentText->Owner();
    value.SetLocalScale(Vec3(1));
    _celebration = tweens.PunchScale(value, Vec3(0.3f), Jumps, 2);
    for (Object* part : {&_picture->Owner(), _unlockedView.Get()}) tweens.PunchScale(*part, Vec3(0.35f), Jumps, 3);
    FadeTo(tweens, *_flash, 0, 0.7).From(1).With(Ease::InQuad);
    Object& window = Owner().FindAbove<GlobalBuffPopup>()->Owner(); // before the perks below
    const Vec2 picture = _picture->Owner().Find<Rect>()->MiddleOnScreen();
    SparkleBurst::PlayAt(SwitchToRectTransform(picture, window), window, _sparkles, _needs->mPool);
}
