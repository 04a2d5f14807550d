#include "monetisation/ads/breaks/InterstitialRewardCalculator.h"

#include "core/stats/GameStats.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"

static const ServiceKind<InterstitialRewardCalculator> interstitialRewardCalculatorKind;

AdBreakGift InterstitialRewardCalculator::CalculateReward() const {
    const bool wantsMoney = _needs->random.Range("AdBreakGift", 0.f, 1.f) <= 0.5f || IsGlobalBuffNotUnlocked();
    const double money = wantsMoney ? MoneyOfSlide() : 0;
    return money > 0 ? AdBreakGift{.money = money} : AdBreakGift{.gems = 1};
}

// Before that, a gem buys nothing.
bool InterstitialRewardCalculator::IsGlobalBuffNotUnlocked() const {
    return _needs->gameStats.LevelNumber() == 0 &&
           _needs->globalBuffMediator.Lists().front()->CurrentAchievedIndex().Get() == 0;
}

double InterstitialRewardCalculator::MoneyOfSlide() const {
    const Level* level = _needs->mGame.CurrentLevel.Get();
    if (!level || !level->IsOpen(StationType::Slide)) return 0;
    return 2 * level->Buildings.at(StationType::Slide)->BuildingComponent->CurrentIncome();
}
