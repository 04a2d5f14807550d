#include "economy/upgrades/LevelUpgradeRecord.h"

#include <algorithm>
#include <array>

#include "core/pool/MPool.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "economy/boosters/BoosterBase.h"
#include "economy/buying/BuyButton.h"
#include "economy/upgrades/LevelUpgradeIcon.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "economy/upgrades/UpgradeLocks.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/BezierCurve.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "meta/cards/MetaInventory.h"
#include "ui/elements/AnimatableLock.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<LevelUpgradeRecord> levelUpgradeRecordKind;

void LevelUpgradeRecord::OnOpened(const ::BaseLevelUpgrade& upgrade, std::function<void()> onBought) {
    BaseLevelUpgrade = &upgrade;
    ShowBought(false);
    const LevelUpgradeDescriptionConfig& description = _needs->mLevelUpgrades.DescriptionOf(upgrade);
    const std::string gain = upgrade.TopDescription(description, _needs->texts);
    _topLabel->SetText(_needs->mLevelUpgrades.IsForLater(upgrade) ? _needs->texts.Get("OnceItOpens", gain) : gain);
    _iconParent->Find<Panel>()->_color = description._ground;
    if (_icon) _icon->ReturnToPool();
    _icon = _needs->mPool.Get(description._icon, {.parent = _iconParent});
    _icon->OnOpened(upgrade, _needs->mLevelUpgrades.PictureOf(upgrade));
    _buyButton->OnOpened(_needs->mLevelUpgrades.CostOf(upgrade),
                         [this, &upgrade] { return _needs->mLevelUpgrades.Buy(upgrade); });
    UpdateDiscountedState();
    UpdateLockedState();
    _openedDisposable.Add(_needs->mLevelUpgrades.Coupon().StateChanged.Subscribe([this] { UpdateDiscountedState(); }));
    _openedDisposable.Add(_needs->metaInventory.CurrentPower().Subscribe([this](int) {
        _lackLabel->SetTerm(_needs->metaInventory.HasFreeSlot() ? "UpgradeNeeds" : "UpgradeNeedsStronger");
    }));
    _openedDisposable.Add(_needs->levelStats.Money.Subscribe([this](double) { ShowWhetherItIsWithinReach(); }));
    _openedDisposable.Add(_buyButton->Bought.Subscribe(std::move(onBought)));
}

void LevelUpgradeRecord::SetLarge(bool isLarge) {
    if (std::exchange(_isLarge, isLarge) == isLarge) return;
    static constexpr float LargerLetters = 8; // units
    const float more = isLarge ? _growth : -_growth;
    Rect &card = *Owner().Find<Rect>(), &picture = *_iconParent->Find<Rect>(), &text = *_topLabel->Owner().Find<Rect>();
    card.SetHeight(card.Size().y + more);
    picture.SetSize(picture.Size() + more);
    text.SetAnchoredPosition(text.AnchoredPosition() + Vec2(more, 0));
    text.SetSize(text.Size() + Vec2(-more, more));
    _topLabel->_size += isLarge ? LargerLetters : -LargerLetters;
    ShowWhetherItIsWithinReach();
}

// What is too dear lies flat in the list.
void LevelUpgradeRecord::ShowWhetherItIsWithinReach() const {
    static constexpr float Flat = 0.3f;
    _card->_tint.a = _isLarge || (_buyButton->EnoughMoney() && !NeedsPower()) ? 1 : Flat;
}

void LevelUpgradeRecord::UpdateDiscountedState() const {
    _buyButton->UpdateCost(_needs->mLevelUpgrades.CostOf(*BaseLevelUpgrade));
    _beforeDiscountCost->SetText(BuyButton::PriceText(BaseLevelUpgrade->Cost()));
    _discount->SetActive(_needs->mLevelUpgrades.Coupon().Active());
    ShowWhetherItIsWithinReach();
}

void LevelUpgradeRecord::UpdateLockedState() {
    _unlocking.Kill();
    const UpgradeLocks& locks = _needs->mLevelUpgrades.Locks();
    const bool isLocked = locks.IsLocked(*BaseLevelUpgrade);
    Owner().SetLocalScale(Vec3(1));
    _lockedView->Owner().SetActive(isLocked);
    _lockedView->_alpha = 1;
    _priceView->_alpha = isLocked ? 0 : 1;
    _animatableLock->ResetParams();
    _needs->tweens.Kill(*_blink);
    _blink->Owner().SetActive(false);
    _requiredLabel->SetText(std::to_string(locks.RequiredPower(*BaseLevelUpgrade)));
    ShowWhetherItIsWithinReach();
}

bool LevelUpgradeRecord::NeedsPower() const { return _needs->mLevelUpgrades.Locks().IsLocked(*BaseLevelUpgrade); }

void LevelUpgradeRecord::AnimateUnlock() {
    static constexpr double Clears = 0.55, Fade = 0.2; // seconds; the price comes once the sign in its place is gone
    static constexpr double Unlocked = 0.917;
    UpdateLockedState();
    _lockedView->Owner().SetActive(true);
    _priceView->_alpha = 0;
    Tweens& tweens = _needs->tweens;
    const Sequence sequence = tweens.InOrder();
    for (const auto& [size, seconds] :
         {std::pair(1.03f, 0.45), {1.08f, 0.0833}, {0.98f, 0.2333}, {1.04f, 0.1333}, {1.f, 0.1833}})
        sequence.Append(tweens.Scale(Owner(), Vec3(size), seconds).With(Ease::Linear));
    sequence.Insert(0, _animatableLock->AnimateUnlock())
        .Insert(Clears, FadeTo(tweens, *_lockedView, 0, Fade))
        .Insert(Clears + Fade, FadeTo(tweens, *_priceView, 1, Fade))
        .Call([this] { _lockedView->Owner().SetActive(false); })
        .CallAt(Unlocked, [this] {
            if (_buyButton->EnoughMoney()) Shine(0.7);
        });
    _unlocking = sequence.While(WhileActive());
}

void LevelUpgradeRecord::Shine(double seconds) const {
    _blink->Owner().SetActive(true);
    MoveTo(_needs->tweens, *_blink, {_blinkTravel, 0}, seconds)
        .From({-_blinkTravel, 0})
        .With(Ease::InOutQuad)
        .Then([this] { _blink->Owner().SetActive(false); })
        .While(WhileActive());
}

void LevelUpgradeRecord::ShowBought(bool isBought) const {
    _needs->tweens.Kill(*_whole);
    _whole->_alpha = 1;
    _whole->_takesTouches = !isBought;
    _bought->SetActive(isBought);
    _priceView->Owner().SetActive(!isBought);
    const auto* upgrade = dynamic_cast<const FloatUpgrade*>(BaseLevelUpgrade);
    _stamp->SetText(isBought && upgrade ? upgrade->GainText() : "");
    _stamp->Owner().Parent()->SetActive(!_stamp->Text().empty());
}

static constexpr double BoughtStays = 0.54; // seconds, until it shrinks

void LevelUpgradeRecord::Leave(Object& list, Object& window, const Rect& purse) {
    static constexpr double Pops = 0.22, Shrinks = 0.22; // seconds
    static constexpr float Swing = 0.6f;                 // so little that it stays inside the window
    _openedDisposable.Clear();                           // the upgrade is no longer for sale
    _buyButton->OnClosed();
    Tweens& tweens = _needs->tweens;
    tweens.Kill(Owner());
    Owner().SetLocalScale(Vec3(1));
    ShowBought(true);
    Rect& place = *Owner().Find<Rect>();
    const Vec2 here = SwitchToRectTransform(place.MiddleOnScreen(), list);
    const Vec2 picture = SwitchToRectTransform(_iconParent->Find<Rect>()->MiddleOnScreen(), list);
    Owner().SetParent(list, false);
    place.SetAnchoredPosition(here);
    Pay(purse, window);

    FadeTo(tweens, *_flash, 0, BoughtStays).From(1).With(Ease::InQuad).On(*this);
    tweens.Scale(*_bought, Vec3(1), Pops).From(Vec3(0.3f)).With({Ease::OutBack, 3}).On(*this);
    MoveTo(tweens, place, picture, Shrinks).With({Ease::InBack, Swing}).After(BoughtStays).On(*this);
    tweens.Scale(Owner(), Vec3(0), Shrinks)
        .With({Ease::InBack, Swing})
        .After(BoughtStays)
        .Then([this] {
            OnClosed();
            ReturnToPool();
        })
        .On(*this);
}

// Coins run in a row into its picture, past all texts, and the stamp comes down on them.
void LevelUpgradeRecord::Pay(const Rect& purse, Object& window) {
    static constexpr int Coins = 5;
    static constexpr double Flies = 0.24, Apart = 0.03; // seconds
    static constexpr float Bow = 50;                    // units to the side
    static constexpr float Grown = 0.15f, Size = 1.25f; // after this part of its way, times its own
    const Vec2 from = SwitchToRectTransform(purse.MiddleOnScreen(), window);
    const Vec2 to = SwitchToRectTransform(_iconParent->Find<Rect>()->MiddleOnScreen(), window);
    const std::array way{from, glm::mix(from, to, 0.4f) + Vec2(Bow, 0), to};
    for (int i = 0; i < Coins; ++i) {
        PooledBehaviour& coin = _needs->mPool.Get(_coin, {.parent = &window, .localScale = Vec3(0)});
        const auto fly = [&rect = *coin.Owner().Find<Rect>(), way](float part) {
            rect.SetAnchoredPosition(GetPointOn(way, part));
            rect.Owner().SetLocalScale(Vec3(Size * std::min(part / Grown, 1.f)));
        };
        _needs->tweens.Value(0, 1, Flies, fly)
            .With(Ease::InQuad)
            .After(Apart * i)
            .Then([&coin] { coin.ReturnToPool(); })
            .On(coin)
            .ForShow();
    }
    _stamp->Owner().Parent()->SetLocalScale(Vec3(0));
    _needs->tweens.Wait(Flies).Then([this, &window] { Stamp(window); }).On(*this);
}

void LevelUpgradeRecord::Stamp(Object& window) {
    static constexpr double Falls = 0.13;                // seconds
    static constexpr float Near = 1.45f, Largest = 1.5f; // times its size, times what was drawn
    Tweens& tweens = _needs->tweens;
    Object& stamp = *_stamp->Owner().Parent();
    stamp.Find<LayoutGroup>()->Rebuild();
    const float size = std::min(Largest, _iconParent->Find<Rect>()->Size().x / stamp.Find<Rect>()->Size().x);
    stamp.SetPlaceAmongSiblings(_iconParent->Children().size() - 1); // in front
    tweens.Scale(stamp, Vec3(size), Falls).From(Vec3(Near * size)).With(Ease::InQuad).On(*this);
    tweens.Wait(Falls)
        .Then([this, &window] {
            const Vec2 middle = SwitchToRectTransform(_iconParent->Find<Rect>()->MiddleOnScreen(), window);
            SparkleBurst::PlayAt(middle, window, _stars, _needs->mPool);
            _needs->tweens.PunchScale(*_iconParent, Vec3(0.12f, -0.16f, 0), 0.3, 3, 0.6f);
        })
        .On(*this);
}

void LevelUpgradeRecord::TakePlaceOfBought() {
    static constexpr double Waits = BoughtStays + 0.18; // seconds
    static constexpr float Faint = 0.12f;               // it can be bought already
    Tweens& tweens = _needs->tweens;
    tweens.Kill(Owner());
    FadeTo(tweens, *_whole, 1, 0.1).From(Faint).After(Waits);
    tweens.Scale(Owner(), Vec3(1), 0.26).From(Vec3(0.88f)).With({Ease::OutBack, 3}).After(Waits);
}

void LevelUpgradeRecord::OnClosed() {
    _openedDisposable.Clear();
    _buyButton->OnClosed();
    if (_icon) _icon->ReturnToPool();
    _icon = nullptr;
}
