/*
 * Subscribes to each paying spot as it registers and sends both kinds through AddIncome. That
 * draws a lucky multiplier, raises the balance and the tip signal, and then tells the listeners of
 * Paid how much was earned, where, and which bonuses applied.
 */
#include "park/income/SStationIncome.h"

#include <cmath>

#include "core/audio/MAudio.h"
#include "core/stats/LevelStats.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/MIncome.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "meta/cards/MetaBuffStats.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/tips/TipsInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ServiceKind<SStationIncome> sStationIncomeKind;

void SStationIncome::OnInfoRegistered(MoneyStationInfo& info) {
    info.LifetimeDisposables.Add(info.StationInfo->VisitorServed.Subscribe([this, &info](VisitorInfo* visitor) {
        AddIncome(info.Income(), info.TipsInfo(), info, *visitor, info.StationInfo->BuildingInfo->StationType());
    }));
}

void SStationIncome::OnInfoRegistered(SlideIncomeInfo& info) {
    info.LifetimeDisposables.Add(info.OnMoneyAwarded.Subscribe([this, &info](VisitorInfo* visitor) {
        // The slide's popularity decides the promotion here, whatever StationType the info
        // carries.
        AddIncome(info.Income(), info.TipsInfo(), info, *visitor, info.StationType, StationType::Slide);
    }));
}

void SStationIncome::AddIncome(double income, TipsInfo* tips, const IMoneyParticleOwner& owner, VisitorInfo& visitor,
                               StationType type, std::optional<StationType> promotedWith) const {
    // Cleared before the early return, so one instant service never marks a later payment.
    const bool isInstant = std::exchange(visitor.LastServedInstantly, false);
    if (visitor.WantsToBeDestroyed) return;
    const int multiplier = DrawMultiplier();
    // An income of 10, a visitor multiplier of 2 and a draw of 3 make 60.
    const double amount = income * static_cast<double>(visitor.IncomeMultiplier) * multiplier;
    _needs->levelStats.Money.Set(_needs->levelStats.Money.Get() + amount);
    if (tips) tips->TryAdd.Raise();
    Paid.Raise({.amount = amount,
                .assistantShare = AssistantShare(amount),
                .multiplier = multiplier,
                .owner = &owner,
                .type = type,
                .isDoubled = _needs->mIncome.IsDoubled() || visitor.IsVip(),
                .isPromoted = _needs->levelStats.Station(promotedWith.value_or(type)).IsPopular,
                .isInstant = isInstant});
    _needs->mAudio.PlaySound(AudioEvent::GetMoney);
}

double SStationIncome::AssistantShare(double amount) const {
    // The multiplier as a whole percentage, rounded against float noise. At 1.25 it is 125, so a
    // percent of 25 gets 25 * 50 / 125 = 10 of an amount of 50.
    const auto all = static_cast<double>(std::nearbyint(_needs->outfitBuffStats.AllProfitMultiplier.Get() * 100));
    return _needs->outfitBuffStats.AssistantProfitPercent * amount / all;
}

int SStationIncome::DrawMultiplier() const {
    // The triple is drawn only when the double fails, so the two never combine to 6.
    if (_needs->random.Chance("DoubleIncome", _needs->globalBuffStats.DoubleIncomeProbabilityBuff.Get())) return 2;
    return _needs->metaBuffStats.DrawTripleIncome(_needs->random) ? 3 : 1;
}
