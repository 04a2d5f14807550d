/*
 * Ties a jar's signals to what they do to its money. When a jar registers, its TryAdd may put a
 * tip in, its TryCollect empties it, and a change of Amount shows or hides the jar and switches
 * its collider. Adding and collecting just set Amount, which is the state they share, so the view
 * follows from that one subscription. A tap goes through TryCollect too, if the owner has
 * something to click.
 */
#include "park/tips/STipsInfo.h"

#include "core/stats/LevelStats.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/MIncome.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "park/saving/LevelStatsLoadSaver.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<STipsInfo> sTipsInfoKind;

static void ShowJar(const TipsInfo& info) {
    // Leaves when the visual already matches, so "Appear" plays when the jar turns from hidden to
    // shown and not again for a further tip.
    if (!info.Visual || info.Visual->IsActiveItself() == info.IsShown()) return;
    info.Visual->SetActive(info.IsShown());
    if (info.IsShown() && info.Animator) info.Animator->Play("Appear");
}

void STipsInfo::OnInfoRegistered(TipsInfo& info) {
    Subscriptions& lifetime = info.LifetimeDisposables;
    auto* jar = info.Owner().Find<MouseClickableObject>();
    lifetime.Add(info.TryAdd.Subscribe([this, &info] { TryAddTip(info); }));
    lifetime.Add(info.TryCollect.Subscribe([this, &info] { TryToCollectTip(info); }));
    lifetime.Add(info.Amount.Subscribe([&info, jar](double) {
        ShowJar(info);
        if (jar) jar->SwitchColliderTo(info.IsShown());
    }));
    if (jar) lifetime.Add(jar->EventPointerUp.Subscribe([&info] { info.TryCollect.Raise(); }));
}

void STipsInfo::TryAddTip(TipsInfo& info) const {
    // The buff is a percentage: 25 becomes a chance of 0.25.
    if (_needs->random.Chance("Tip", _needs->globalBuffStats.TipsChanceBuff.Get() * 0.01f))
        info.Amount.Set(info.Amount.Get() + CalculateTip());
}

// A tenth of what one service in each open building earns, whichever spot it is for.
double STipsInfo::CalculateTip() const {
    double sum = 0;
    for (const BuildingInfo* building : All<BuildingInfo>())
        if (building->IsActive.Get()) sum += _needs->mIncome.IncomeOf(*building->BuildingComponent);
    // Two open buildings that earn 30 and 70 with a coefficient of 2 give 100 * 0.1 * 2 = 20.
    return sum * 0.1 * static_cast<double>(_needs->globalBuffStats.TipsCoefficientBuff.Get());
}

void STipsInfo::TryToCollectTip(TipsInfo& info) const {
    if (info.Amount.Get() <= 0) return;
    // Kept aside because Amount is 0 by the time Collected is raised with it.
    const double amount = info.Amount.Get();
    _needs->levelStats.Money.Set(_needs->levelStats.Money.Get() + amount);
    _needs->levelStatsLoadSaver.Save(); // it may be much, and its jar is empty from now on
    info.Amount.Set(0);
    info.Collected.Raise(amount);
}
