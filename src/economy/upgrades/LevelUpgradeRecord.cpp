#include "economy/upgrades/LevelUpgradeRecord.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "economy/boosters/BoosterBase.h"
#include "economy/buying/BuyButton.h"
#include "economy/upgrades/LevelUpgradeIcon.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "economy/upgrades/UpgradeFeast.h"
#include "economy/upgrades/UpgradeLocks.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "meta/cards/MetaInventory.h"
#include "ui/elements/AnimatableLock.h"
#include "ui/elements/KindCard.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<LevelUpgradeRecord> levelUpgradeRecordKind;
static const ContentKind<UpgradeFeast> upgradeFeastKind;

void LevelUpgradeRecord::OnOpened(const ::BaseLevelUpgrade& upgrade, std::function<void()> onBought) {
    BaseLevelUpgrade = &upgrade;
    ShowBought(false);
    const LevelUpgradeDescriptionConfig& description = _needs->mLevelUpgrades.DescriptionOf(upgrade);
    const std::string gain = upgrade.TopDescription(description, _needs->texts);
    _topLabel->SetText(_needs->mLevelUpgrades.IsForLater(upgrade) ? _needs->texts.Get("OnceItOpens", gain) : gain);
    _kind->SetKind(description._ground);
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

void LevelUpgradeRecord::SetHero(bool isHero) const { _kind->SetHero(isHero); }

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

// What is too dear lies flat in the list, and its price can't be taken for a button.
void LevelUpgradeRecord::ShowWhetherItIsWithinReach() const {
    static constexpr float Flat = 0.3f;
    const bool canBePaid = _buyButton->EnoughMoney();
    _card->_tint.a = _isLarge || (canBePaid && !NeedsPower()) ? 1 : Flat;
    _buyButton->Owner().Find<Panel>()->_tint.a = canBePaid ? 1 : Flat;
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
    _flash->_tint.a = isBought ? 1 : 0;
    _priceView->Owner().SetActive(!isBought);
    _topLabel->_tint.a = 1;
    const auto* upgrade = dynamic_cast<const FloatUpgrade*>(BaseLevelUpgrade);
    _gain->SetText(isBought && upgrade ? upgrade->GainText() : "");
    _gain->Owner().Parent()->SetActive(!_gain->Text().empty() && !Feast());
}

static constexpr double BoughtStays = 0.5, Recoils = 0.08; // seconds: until it leaves, and until the next one shows

void LevelUpgradeRecord::Leave(Object& list) {
    _openedDisposable.Clear(); // the upgrade is no longer for sale
    _buyButton->OnClosed();
    _unlocking.Kill();
    Tweens& tweens = _needs->tweens;
    tweens.Complete(Owner()); // it may still glide there
    Owner().SetLocalScale(Vec3(1));
    ShowBought(true);
    Rect& place = *Owner().Find<Rect>();
    const Vec2 here = SwitchToRectTransform(place.MiddleOnScreen(), list);
    Owner().SetParent(list, false);
    place.SetAnchoredPosition(here);
    Stamp(list);
    DartOff(list, here.x);
}

// It draws back, and darts out at the nearer side, the right one on a phone.
void LevelUpgradeRecord::DartOff(const Object& list, float from) {
    static constexpr double Darts = 0.12;                  // seconds
    static constexpr float DrawsBack = 36, Longer = 1.08f; // units; times its length
    static constexpr float Nearly = 1;                     // unit
    Rect& place = *Owner().Find<Rect>();
    const float side = from < -Nearly ? -1.f : 1.f;
    const float outside = side * (list.Find<Rect>()->Size().x + Longer * place.Size().x) / 2;
    Tweens& tweens = _needs->tweens;
    MoveTo(tweens, place, Axis::X, from - side * DrawsBack, Recoils).After(BoughtStays).On(*this);
    tweens.Scale(Owner(), {Longer, 1 / Longer, 1}, Darts).After(BoughtStays + Recoils).On(*this);
    MoveTo(tweens, place, Axis::X, outside, Darts)
        .With(Ease::InQuad)
        .After(BoughtStays + Recoils)
        .Then([this] {
            OnClosed();
            ReturnToPool();
        })
        .On(*this);
}

// It springs up behind the one that leaves.
void LevelUpgradeRecord::TakePlaceOfBought() {
    static constexpr float Faint = 0.01f;   // it can be bought already
    static constexpr float Small = 0.86f;   // times its size
    static constexpr double Springs = 0.24; // seconds
    Tweens& tweens = _needs->tweens;
    tweens.Kill(Owner());
    tweens.Kill(*_whole);
    Owner().SetLocalScale(Vec3(1));
    _whole->_alpha = Faint;
    const auto open = [this, &tweens] {
        _whole->_alpha = 1;
        tweens.Scale(Owner(), Vec3(1), Springs).From(Vec3(Small)).With({Ease::OutBack, 3});
    };
    tweens.Wait(BoughtStays + Recoils).Then(open).On(*_whole);
}

// It turns golden and swells, and the tick comes down in place of its price with a thud.
void LevelUpgradeRecord::Stamp(Object& list) {
    static constexpr double Falls = 0.13;             // seconds
    static constexpr float From = 1.5f, Part = 0.75f; // times its size, which is that part of the card's height
    static constexpr float Swells = 1.025f;
    Tweens& tweens = _needs->tweens;
    const float size = Part * Owner().Find<Rect>()->Size().y / _bought->Find<Rect>()->Size().y;
    tweens.Scale(Owner(), Vec3(Swells), Falls).On(*this);
    tweens.Scale(*_bought, Vec3(size), Falls).From(Vec3(From * size)).With(Ease::InQuad).On(*this);
    _ring->_tint.a = 0;
    _gain->Owner().Parent()->SetLocalScale(Vec3(0));
    tweens.Wait(Falls).Then([this, &list, size] { Land(list, size); }).On(*this);
}

void LevelUpgradeRecord::Land(Object& list, float size) {
    static constexpr float GivesWay = 18, Squeezed = 0.965f, Widens = 1.55f; // units, times their sizes
    static constexpr double Settles = 0.26, Pops = 0.22;                     // seconds
    Tweens& tweens = _needs->tweens;
    tweens.Scale(Owner(), Vec3(1), Settles).From(Vec3(Squeezed)).With({Ease::OutBack, 3}).On(*this);
    Rect& all = *list.Find<Rect>();
    tweens.Complete(all);
    const float home = all.AnchoredPosition().y;
    MoveTo(tweens, all, Axis::Y, home, Settles).From(home - GivesWay).With({Ease::OutBack, 3});

    FadeTo(tweens, *_ring, 0, Settles).From(1).With(Ease::InQuad).On(*this);
    tweens.Scale(_ring->Owner(), Vec3(Widens), Settles).From(Vec3(1)).On(*this);
    if (const auto feast = Feast()) return Celebrate(feast, list, size);
    const Vec2 middle = SwitchToRectTransform(_bought->Find<Rect>()->MiddleOnScreen(), Owner());
    SparkleBurst::PlayAt(middle, Owner(), _splash, _needs->mPool, size);
    _bought->SetPlaceAmongSiblings(Owner().Children().size() - 1); // in front of that
    Object& gain = *_gain->Owner().Parent();
    gain.SetPlaceAmongSiblings(_iconParent->Children().size() - 1); // in front
    tweens.Scale(gain, Vec3(1), Pops).From(Vec3(0)).With(Ease::OutBack).On(*this);
}

// What it does comes down large in place of its text, and its picture leaps for joy.
void LevelUpgradeRecord::Celebrate(TemplateOf<UpgradeFeast> feast, Object& list, float size) {
    static constexpr double Leaps = 0.12, Returns = 0.3, Lands = 0.12, Shakes = 0.25; // seconds
    Tweens& tweens = _needs->tweens;
    _feast = _needs->mPool.Get(feast, {.parent = &Owner(), .localScale = Vec3(1)});
    _feast->Owner().SetPlaceAmongSiblings(_flash->Owner().PlaceAmongSiblings() + 1);
    _feast->_gain->SetText(_gain->Text());
    if (!_gain->Text().empty()) _topLabel->_tint.a = 0;
    Object& picture = _icon->Owner();
    tweens.Scale(picture, Vec3(_feast->_leap), Leaps).On(*this);
    tweens.Scale(picture, Vec3(1), Returns).With(Ease::OutBack).After(Leaps).On(*this);
    PunchTurn(tweens, Owner(), _feast->_shake, Shakes).After(Lands).On(*this);

    const Vec2 foot(0, -Owner().Find<Rect>()->Size().y / 2); // in front of the whole window: the list would cut it off
    Object& window = *list.Parent();
    Object& coins = _needs->mPool.Get(_feast->_coins, {.parent = &window, .localScale = Vec3(size)}).Owner();
    coins.Find<Rect>()->SetAnchoredPosition(SwitchToRectTransform(Owner().Find<Rect>()->MiddleOnScreen(), window) +
                                            foot);
}

TemplateOf<UpgradeFeast> LevelUpgradeRecord::Feast() const {
    const auto* upgrade = dynamic_cast<const FloatUpgrade*>(BaseLevelUpgrade);
    const float value = upgrade ? upgrade->VisualProvidedValue() : 0;
    if (value >= FloatUpgrade::Great) return _greatFeast;
    return value >= FloatUpgrade::Big ? _bigFeast : TemplateOf<UpgradeFeast>();
}

float LevelUpgradeRecord::LowerEdge() const { return Owner().LocalPosition().y - Owner().Find<Rect>()->Size().y / 2; }

// Only its object glides: its place in the list is the new one already. Beside other columns it comes up from a little
// below, since cards that change their columns would cross.
void LevelUpgradeRecord::CloseUpFrom(float lowerEdge) {
    static constexpr double Glides = 0.25; // seconds
    static constexpr float Little = 40;    // units
    const float home = Owner().LocalPosition().y, below = std::max(LowerEdge() - lowerEdge, Little);
    Tweens& tweens = _needs->tweens;
    tweens.Kill(Owner());
    tweens.Kill(*_whole);
    Owner().SetLocalScale(Vec3(1));
    _whole->_alpha = 1;
    tweens.Move(Owner(), Axis::Y, home, Glides).From(home - below).With(Ease::OutQuint);
}

void LevelUpgradeRecord::OnClosed() {
    _openedDisposable.Clear();
    _buyButton->OnClosed();
    if (_icon) _icon->ReturnToPool();
    _icon = nullptr;
    if (_feast) _feast->ReturnToPool();
    _feast = nullptr;
}
