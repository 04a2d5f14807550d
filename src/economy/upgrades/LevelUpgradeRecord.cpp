/*
 * Drives one card of the upgrade list from its opening to its sale. OnOpened fills it and
 * subscribes to coupon, power, money and purchase. Leave plays the sale as a chain: Stamp, then
 * Land, which calls Celebrate and GiveWay, while DartOff runs beside them and hands the card to
 * the pool at its end. These steps are timed by Falls, BoughtStays and Recoils, and
 * TakePlaceOfBought waits by the same times, so changing one shifts the others. Cards are reused:
 * ShowBought, UpdateLockedState and SetLarge set back what an earlier use changed.
 */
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

static const ContentKind<LevelUpgradeRecord> levelUpgradeRecordKind;

void LevelUpgradeRecord::OnOpened(const ::BaseLevelUpgrade& upgrade, std::function<void()> onBought) {
    // Set first, since the updates below read it. Only the address is kept, so the upgrade must
    // outlive its stay on the card.
    BaseLevelUpgrade = &upgrade;
    ShowBought(false);
    const LevelUpgradeDescriptionConfig& description = _needs->mLevelUpgrades.DescriptionOf(upgrade);
    _kind->SetKind(description._ground);
    // A card that is opened again without OnClosed still holds an icon.
    if (_icon) _icon->ReturnToPool();
    _icon = _needs->mPool.Get(description._icon, {.parent = _iconParent});
    _icon->OnOpened(upgrade, _needs->mLevelUpgrades.PictureOf(upgrade));
    _buyButton->OnOpened(_needs->mLevelUpgrades.CostOf(upgrade),
                         [this, &upgrade] { return _needs->mLevelUpgrades.Buy(upgrade); });
    UpdateDiscountedState();
    UpdateLockedState();
    _openedDisposable.Add(_needs->mLevelUpgrades.Coupon().StateChanged.Subscribe([this] { UpdateDiscountedState(); }));
    // The new power itself isn't used: its change is the cue to look again whether a slot is free.
    _openedDisposable.Add(_needs->metaInventory.CurrentPower().Subscribe([this](int) {
        _lackLabel->SetTerm(_needs->metaInventory.HasFreeSlot() ? "UpgradeNeeds" : "UpgradeNeedsStronger");
    }));
    _openedDisposable.Add(_needs->levelStats.Money.Subscribe([this](double) { ShowWhetherItIsWithinReach(); }));
    _openedDisposable.Add(_buyButton->Bought.Subscribe(std::move(onBought)));
}

std::string LevelUpgradeRecord::WhatItDoes() const {
    const MLevelUpgrades& upgrades = _needs->mLevelUpgrades;
    const std::string text = BaseLevelUpgrade->TopDescription(upgrades.DescriptionOf(*BaseLevelUpgrade), _needs->texts);
    return upgrades.IsForLater(*BaseLevelUpgrade) ? _needs->texts.Get("OnceItOpens", text) : text;
}

std::string LevelUpgradeRecord::Gain() const {
    const auto* upgrade = dynamic_cast<const FloatUpgrade*>(BaseLevelUpgrade);
    return upgrade ? upgrade->GainText() : "";
}

// What it gains is a large number then.
void LevelUpgradeRecord::SetLarge(bool isLarge) {
    _kind->SetHero(isLarge);
    std::string what = WhatItDoes();
    const std::string gain = Gain();
    // The last mention is the one enlarged: "Profit x2" becomes "Profit <size=88>x2</size>". An
    // empty gain has to be ruled out, because rfind finds it at the end of every text.
    if (const auto at = what.rfind(gain); isLarge && !gain.empty() && at != what.npos)
        what.replace(at, gain.size(), "<size=88>" + gain + "</size>");
    _topLabel->SetText(what);
    // The sizes below change by steps, so they may move only when the state does; a second step
    // would grow the card again. The text above is set regardless, as the card may hold another
    // upgrade by now. OnClosed resets neither the flag nor the sizes, so the two stay in
    // agreement.
    if (std::exchange(_isLarge, isLarge) == isLarge) return;
    static constexpr float LargerLetters = 4; // units
    const float more = isLarge ? _growth : -_growth;
    Rect &card = *Owner().Find<Rect>(), &picture = *_iconParent->Find<Rect>(), &text = *_topLabel->Owner().Find<Rect>();
    card.SetHeight(card.Size().y + more);
    picture.SetSize(picture.Size() + more);
    // The text moves right by what the picture gains and narrows by as much.
    text.SetAnchoredPosition(text.AnchoredPosition() + Vec2(more, 0));
    text.SetSize(text.Size() + Vec2(-more, more));
    _topLabel->_size += isLarge ? LargerLetters : -LargerLetters;
    ShowWhetherItIsWithinReach();
}

// A price that is too high can't be taken for a button.
void LevelUpgradeRecord::ShowWhetherItIsWithinReach() const {
    static constexpr float Flat = 0.6f;
    _buyButton->Owner().Find<Panel>()->_tint.a = _buyButton->EnoughMoney() ? 1 : Flat;
}

void LevelUpgradeRecord::UpdateDiscountedState() const {
    _buyButton->UpdateCost(_needs->mLevelUpgrades.CostOf(*BaseLevelUpgrade));
    // Written without a coupon too, so that it is right once _discount shows.
    _beforeDiscountCost->SetText(BuyButton::PriceText(BaseLevelUpgrade->Cost()));
    _discount->SetActive(_needs->mLevelUpgrades.Coupon().Active());
    // Judged after the button has its new price.
    ShowWhetherItIsWithinReach();
}

void LevelUpgradeRecord::UpdateLockedState() {
    // Stopped before anything is reset, or the running sequence would write over it. What follows
    // puts back all that AnimateUnlock and Shine may have left halfway, so this can be called at
    // any point of them.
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
    // Resets to the state of now, which is unlocked as a rule; the next two lines then put the
    // locked look back, for the sequence to start from.
    UpdateLockedState();
    _lockedView->Owner().SetActive(true);
    _priceView->_alpha = 0;
    Tweens& tweens = _needs->tweens;
    const Sequence sequence = tweens.InOrder();
    // One after the other, these swings take about 1.08 seconds, with the inserts running beside
    // them: the sign fades from 0.55 to 0.75, the price comes from 0.75 to 0.95.
    for (const auto& [size, seconds] :
         {std::pair(1.03f, 0.45), {1.08f, 0.0833}, {0.98f, 0.2333}, {1.04f, 0.1333}, {1.f, 0.1833}})
        sequence.Append(tweens.Scale(Owner(), Vec3(size), seconds).With(Ease::Linear));
    sequence.Insert(0, _animatableLock->AnimateUnlock())
        .Insert(Clears, FadeTo(tweens, *_lockedView, 0, Fade))
        .Insert(Clears + Fade, FadeTo(tweens, *_priceView, 1, Fade))
        .Call([this] { _lockedView->Owner().SetActive(false); })
        .CallAt(Unlocked, [this] {
            // Asked only at that moment, as the money may have changed since the start.
            if (_buyButton->EnoughMoney()) Shine(0.7);
        });
    // Kept so that UpdateLockedState and Leave can stop it.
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
    // Also drops the wait that TakePlaceOfBought hangs on _whole, which would otherwise play on a
    // card with another upgrade.
    _needs->tweens.Kill(*_whole);
    _whole->_alpha = 1;
    // A sold card can't be pressed again while it leaves.
    _whole->_takesTouches = !isBought;
    _bought->SetActive(isBought);
    _flash->_tint.a = isBought ? 1 : 0;
    _priceView->Owner().SetActive(!isBought);
    // Celebrate hides this text when the gain takes its place.
    _topLabel->_tint.a = 1;
}

// Seconds: until its tick has landed, until it leaves, and then until the next one shows.
static constexpr double Falls = 0.13, BoughtStays = 0.5, Recoils = 0.08;

void LevelUpgradeRecord::Leave(Object& list) {
    _openedDisposable.Clear(); // the upgrade is no longer for sale
    _buyButton->OnClosed();
    _unlocking.Kill();
    Tweens& tweens = _needs->tweens;
    // Finished rather than killed, so that the place measured below is the final one.
    tweens.Complete(Owner()); // it may still glide there
    Owner().SetLocalScale(Vec3(1));
    ShowBought(true);
    Object& window = *list.Parent(); // in front of all of that: the list would cut it off
    Rect& place = *Owner().Find<Rect>();
    // Measured before the change of parent, while the card still stands in the list, and turned
    // into the window's units so that it doesn't jump.
    const Vec2 here = SwitchToRectTransform(place.MiddleOnScreen(), window);
    Owner().SetParent(window, false);
    place.SetAnchoredPosition(here);
    Stamp(list);
    DartOff(window.Parent()->Find<Rect>()->Size().x, here.x);
}

// It draws back, and darts off the screen at the nearer side, the right one on a phone.
void LevelUpgradeRecord::DartOff(float screen, float from) {
    static constexpr double Darts = 0.12;                  // seconds
    static constexpr float DrawsBack = 36, Longer = 1.08f; // units; times its length
    static constexpr float Nearly = 1;                     // unit
    Rect& place = *Owner().Find<Rect>();
    // A card within one unit of the middle counts as being there and goes right, whatever the
    // rounding of its place.
    const float side = from < -Nearly ? -1.f : 1.f;
    // Half the screen plus half the stretched card: with 1000 and a card of 400 that is (1000 +
    // 432) / 2 = 716, where its near edge just touches the border.
    const float outside = side * (screen + Longer * place.Size().x) / 2;
    Tweens& tweens = _needs->tweens;
    MoveTo(tweens, place, Axis::X, from - side * DrawsBack, Recoils).After(BoughtStays).On(*this);
    // As much flatter as it gets longer, so its area stays the same.
    tweens.Scale(Owner(), {Longer, 1 / Longer, 1}, Darts).After(BoughtStays + Recoils).On(*this);
    MoveTo(tweens, place, Axis::X, outside, Darts)
        .With(Ease::InQuad)
        .After(BoughtStays + Recoils)
        .Then([this] {
            // The icon and the feast hang on this card, so they go back to the pool before it
            // does.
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
    // After 0.58 seconds, when the sold card has drawn back and darts off. The wait hangs on
    // _whole, so CloseUpFrom and ShowBought, which kill its tweens and restore the alpha, call it
    // off.
    tweens.Wait(BoughtStays + Recoils).Then(open).On(*_whole);
}

// It turns golden and swells, and the tick comes down in place of its price with a thud.
void LevelUpgradeRecord::Stamp(Object& list) {
    static constexpr float From = 1.5f, Part = 0.75f; // times its size, which is that part of the card's height
    static constexpr float Swells = 1.025f;
    Tweens& tweens = _needs->tweens;
    // On a card 200 high, a tick of 100 gets the scale 0.75 * 200 / 100 = 1.5, and starts its fall
    // at 2.25.
    const float size = Part * Owner().Find<Rect>()->Size().y / _bought->Find<Rect>()->Size().y;
    tweens.Scale(Owner(), Vec3(Swells), Falls).On(*this);
    tweens.Scale(*_bought, Vec3(size), Falls).From(Vec3(From * size)).With(Ease::InQuad).On(*this);
    _ring->_tint.a = 0;
    // The list is held by reference and must still be there when the tick lands.
    tweens.Wait(Falls).Then([this, &list] { Land(list); }).On(*this);
}

void LevelUpgradeRecord::Land(Object& list) {
    static constexpr float Squeezed = 0.965f, Widens = 1.55f; // times their sizes
    static constexpr double Settles = 0.26, Shines = 0.3;     // seconds
    Tweens& tweens = _needs->tweens;
    tweens.Scale(Owner(), Vec3(1), Settles).From(Vec3(Squeezed)).With({Ease::OutBack, 3}).On(*this);
    FadeTo(tweens, *_ring, 0, Settles).From(1).With(Ease::InQuad).On(*this);
    tweens.Scale(_ring->Owner(), Vec3(Widens), Settles).From(Vec3(1)).On(*this);
    // Waits 0.07 seconds from the landing, so that the shine ends just as BoughtStays is over.
    tweens.Wait(BoughtStays - Falls - Shines).Then([this] { Shine(Shines); }).On(*this);
    // Has to come before GiveWay, which reads the thud from the feast that is fetched here.
    Celebrate();
    GiveWay(list);
}

void LevelUpgradeRecord::GiveWay(Object& list) const {
    static constexpr double Settles = 0.26; // seconds
    Rect& all = *list.Find<Rect>();
    // A bounce from an earlier sale is finished first; otherwise its halfway place would be taken
    // for home, and the list would drift with quick purchases.
    _needs->tweens.Complete(all);
    const float home = all.AnchoredPosition().y;
    MoveTo(_needs->tweens, all, Axis::Y, home, Settles).From(home - _feast->_thud).With({Ease::OutBack, 3});
}

// What it does comes down large in place of its text, and its picture leaps for joy.
void LevelUpgradeRecord::Celebrate() {
    static constexpr double Leaps = 0.12, Returns = 0.3, Lands = 0.12, Shakes = 0.25; // seconds
    Tweens& tweens = _needs->tweens;
    _feast = _needs->mPool.Get(Feast(), {.parent = &Owner(), .localScale = Vec3(1)});
    // Right above the flash, and so below the siblings that come after it.
    _feast->Owner().SetPlaceAmongSiblings(_flash->Owner().PlaceAmongSiblings() + 1);
    const std::string gain = Gain();
    // Counted from the landing: 0.45 seconds, until the card darts off.
    _feast->Play(gain, BoughtStays + Recoils - Falls);
    // Without a gain, as for a new section, the text stays, since there is nothing to show in its
    // place.
    if (!gain.empty()) _topLabel->_tint.a = 0;
    Object& picture = _icon->Owner();
    tweens.Scale(picture, Vec3(_feast->_leap), Leaps).On(*this);
    tweens.Scale(picture, Vec3(1), Returns).With(Ease::OutBack).After(Leaps).On(*this);
    PunchTurn(tweens, Owner(), _feast->_shake, Shakes).After(Lands).On(*this);
}

TemplateOf<UpgradeFeast> LevelUpgradeRecord::Feast() const {
    const auto* upgrade = dynamic_cast<const FloatUpgrade*>(BaseLevelUpgrade);
    // The shown value decides, whatever the kind: +10 people rank like x10, and a profit of 9.6
    // that shows as 10 gets the big feast.
    const float value = upgrade ? upgrade->VisualProvidedValue() : 0;
    if (value >= FloatUpgrade::Great) return _greatFeast;
    return value >= FloatUpgrade::Big ? _bigFeast : _smallFeast;
}

// Takes the object's position for its middle, with y growing upwards.
float LevelUpgradeRecord::LowerEdge() const { return Owner().LocalPosition().y - Owner().Find<Rect>()->Size().y / 2; }

// Only its object glides: its place in the list is the new one already. Beside other columns it comes up from a little
// below, since cards that change their columns would cross.
void LevelUpgradeRecord::CloseUpFrom(float lowerEdge) {
    static constexpr double Glides = 0.25; // seconds
    static constexpr float Little = 40;    // units
    // The place of now is the goal, so the list must be laid out before this call. With the edge
    // at -300 now and -450 before, it starts 150 below its goal; if it stood higher before, the
    // difference is negative and the 40 units apply.
    const float home = Owner().LocalPosition().y, below = std::max(LowerEdge() - lowerEdge, Little);
    Tweens& tweens = _needs->tweens;
    tweens.Kill(Owner());
    // It may still be waiting, nearly invisible, to take the place of a bought one.
    tweens.Kill(*_whole);
    Owner().SetLocalScale(Vec3(1));
    _whole->_alpha = 1;
    tweens.Move(Owner(), Axis::Y, home, Glides).From(home - below).With(Ease::OutQuint);
}

// Also runs at the end of DartOff, after Leave has done part of it; the pointers are emptied, so a
// repeated call doesn't return anything to the pool twice.
void LevelUpgradeRecord::OnClosed() {
    _openedDisposable.Clear();
    _buyButton->OnClosed();
    if (_icon) _icon->ReturnToPool();
    _icon = nullptr;
    if (_feast) _feast->ReturnToPool();
    _feast = nullptr;
}
