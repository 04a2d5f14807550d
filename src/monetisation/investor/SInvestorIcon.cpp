/*
 * Points the player to the investor: with an arrow on the first visit ever, and with a bubble on
 * later ones if the remote switch allows it. His Shown, Clicked and Hidden signals turn these on
 * and off. While the bubble is shown, OnSight keeps it near his head, within its boundaries, and
 * writes the current offer. The bubble and the investor register separately, in either order, so
 * the shown state is kept here and not in the bubble.
 */
#include "monetisation/investor/SInvestorIcon.h"

#include <algorithm>

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/texts/DoubleConverter.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/income/MIncome.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "monetisation/investor/SInvestor.h"
#include "park/introduction/SWorldArrow.h"
#include "rewards/GemPromise.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "view/camera/MCamera.h"

static const ServiceKind<SInvestorIcon> sInvestorIconKind;
static const ContentKind<InvestorIconInfo> investorIconInfoKind;

namespace PrefKeys {
// What counts is that the key exists; its value isn't read here.
static const PrefKey<int> HasInvestorShown{"has_investor_shown"};
}

void SInvestorIcon::OnInfoRegistered(InvestorInfo& investor) {
    _investorInfo = &investor;
    // Read once, before the first Shown writes the key, so the handlers below agree on whether
    // this is the first visit.
    bool hasArrow = !_needs->prefsManager.HasKey(PrefKeys::HasInvestorShown);
    if (hasArrow) PointAtFirst(investor);
    if (!_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseInvestorBubble)) return;
    WhileBothLast(investor, investor.Shown.Subscribe([this, hasArrow]() mutable {
        // The first Shown uses up the flag and leaves the place to the arrow; from the second on,
        // the bubble comes.
        if (!std::exchange(hasArrow, false)) Show();
    }));
    WhileBothLast(investor, investor.Clicked.Subscribe([this] { Hide(); }));
    WhileBothLast(investor, investor.Hidden.Subscribe([this] { Hide(); }));
}

// The arrow system has to sit on the same object as this one.
SWorldArrow& SInvestorIcon::Arrows() const { return *Owner().Find<SWorldArrow>(); }

void SInvestorIcon::PointAtFirst(InvestorInfo& investor) {
    const auto hideArrow = [this] {
        // Clears all three subscriptions together, so after a tap the later Hidden doesn't hide
        // the arrow again.
        _firstVisit.Clear();
        Arrows().HideArrow(WorldArrowUsage::Investor);
    };
    _firstVisit.Add(investor.Shown.SubscribeOnce([this, &investor] {
        // Written as he appears, not as he is tapped: a first visit that the player ignores still
        // counts as seen.
        _needs->prefsManager.SetInt(PrefKeys::HasInvestorShown, 1);
        Arrows().ShowArrow(WorldArrowUsage::Investor, *investor._arrowPoint);
        InvestorAppeared.Raise();
    }));
    _firstVisit.Add(investor.Clicked.SubscribeOnce([this, hideArrow] {
        InvestorClicked.Raise();
        hideArrow();
    }));
    // For the visit that ends without a tap.
    _firstVisit.Add(investor.Hidden.SubscribeOnce(hideArrow));
}

void SInvestorIcon::OnInfoRegistered(InvestorIconInfo& icon) {
    _iconInfo = &icon;
    // No offer is negative, so the next WriteOffer is sure to fill the new label.
    _writtenAmount = -1;
    Object& bubble = icon.Icon->Owner();
    _needs->tweens.Kill(bubble); // it may have been left as it came or went
    bubble.SetLocalScale(Vec3(1));
    // A bubble that registers while he stands there shows up at once, without the growing.
    bubble.SetActive(_isShown);
    WhileBothLast(icon, icon.InvestorButton->Clicked.Subscribe([this] { _needs->sInvestor.OnInvestorClick(); }));
}

void SInvestorIcon::Show() {
    _isShown = true;
    // The amount alone is compared later, and 3 coins and 3 gems are the same number: without
    // this, a new visit could keep the icon of the last one.
    _writtenAmount = -1;
    if (!_iconInfo) return;
    Object& icon = _iconInfo->Icon->Owner();
    _needs->tweens.Kill(icon);
    icon.SetActive(true);
    _needs->tweens.Scale(icon, Vec3(1), 0.33).From(Vec3(0.2f)).With(Ease::InSine);
}

void SInvestorIcon::Hide() {
    // A tapped visit gets here twice, on the tap and when the window closes; the second call does
    // nothing. So does a call on the first visit, which had no bubble.
    if (!std::exchange(_isShown, false) || !_iconInfo) return;
    Object& icon = _iconInfo->Icon->Owner();
    _needs->tweens.Kill(icon);
    _needs->tweens.Scale(icon, Vec3(0.2f), 0.22).With(Ease::OutSine).Then([&icon] { icon.SetActive(false); });
}

void SInvestorIcon::OnSight() {
    // Once Hide has run, the bubble shrinks where it is, with its last amount.
    if (!_isShown || !_iconInfo || !_investorInfo) return;
    Place();
    WriteOffer();
}

void SInvestorIcon::Place() const {
    Rect& icon = *_iconInfo->Icon;
    // Screen points are brought into the space of the bubble's parent, where its position is set,
    // so he and the boundaries can be compared.
    const Mat4 toParent = glm::inverse(icon.Owner().Parent()->World());
    const auto onParent = [&](Vec2 onScreen) { return Vec2(toParent * Vec4(onScreen, 0, 1)); };
    const Vec2 investor = onParent(_needs->mCamera.WorldCamera().WorldToScreen(_investorInfo->_arrowPoint->Position()));
    const Rect& room = *_iconInfo->Boundaries;
    const Vec2 middle = onParent(room.MiddleOnScreen());
    // How far the bubble's middle may move from that of the room: 400 to each side for a width of
    // 200 in 1000. A bubble larger than the room gets 0 and sits in the middle, as a negative
    // reach would turn the limits of the clamp around.
    const Vec2 reach = glm::max((room.Size() - icon.Size()) * 0.5f, Vec2(0));
    const Vec2 place = glm::clamp(investor + _iconInfo->IconOffset, middle - reach, middle + reach);
    icon.SetAnchoredPosition(place);
    // From the place after clamping, so the tail still points at him when the bubble was held back
    // at an edge.
    PlaceTail(investor - place);
}

// In the middle of the side that looks at him.
void SInvestorIcon::PlaceTail(Vec2 toInvestor) const {
    const Vec2 half = _iconInfo->Icon->Size() * 0.5f;
    // Compares how far he lies beyond the edges, not from the middle, since the bubble needn't be
    // square. With halves of 100 and 50, an offset of (110, -80) is 10 beyond the side but 30
    // beyond the bottom, so the tail goes below.
    const bool isBeside = std::abs(toInvestor.x) - half.x > std::abs(toInvestor.y) - half.y;
    const float side = (isBeside ? toInvestor.x : toInvestor.y) < 0 ? -1.f : 1.f;
    _iconInfo->Tail->SetAnchoredPosition(isBeside ? Vec2(side * half.x, 0) : Vec2(0, side * half.y));
    // Unturned, the tail points down; 180 turns it up, and 90 or -90 to the right or the left.
    _iconInfo->Tail->Owner().SetLocalRotation(Turned({0, 0, isBeside ? side * 90 : side < 0 ? 0.f : 180.f}));
}

void SInvestorIcon::WriteOffer() {
    const InvestorOffer offer = _needs->sInvestor.Offered();
    const bool isGems = offer.gems > 0;
    // Stores the new amount while comparing it with the old one, so text and icon are set just
    // when it changes. 3 gems at a promise of 2 are written as 6.
    if (const double amount = isGems ? offer.gems * _needs->gemPromise.Times().Get() : offer.money;
        amount != std::exchange(_writtenAmount, amount)) {
        _iconInfo->GivenAmount->SetText("+ " +
                                        DoubleConverter::CutEmptyDecimalPart(DoubleConverter::ToPrettyString(amount)));
        _iconInfo->Given->SetIcon(isGems ? "Gem" : "Coin");
    }
    const bool isBoosted = _needs->incomeBoosts.IncomeMultiplier().Get() >= MIncome::ShownAsDoubledFrom ||
                           _needs->mSpeed.SpeedMultiplier().Get() >= MIncome::ShownAsDoubledFrom;
    // Income and speed don't change the number of gems, so the mark is left off for them.
    _iconInfo->DoubledView->SetActive(isBoosted && !isGems);
}
