#include "app/player/SensibleBuyer.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <utility>

#include "config/GameConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "core/Process.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/income/MIncome.h"
#include "economy/perks/GlobalBuffButton.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/scene/Scene.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"
#include "park/income/SStationIncome.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"

namespace {

constexpr double PaceOver = 45;       // seconds over which income is judged
constexpr double ExpectedPace = 0.12; // visitors a second at a new building
constexpr double NextEffort = 0.3;    // seconds, of a purchase where the hand is already

} // namespace

SensibleBuyer::SensibleBuyer(Process& process, Scene& park, bool holdsButtons, bool reckons)
    : _process(process),
      _holdsButtons(holdsButtons),
      _reckons(reckons),
      _park(park),
      _mGame(park.container.Get<MGame>()),
      _mIncome(park.container.Get<MIncome>()),
      _mLevelUpgrades(park.container.Get<MLevelUpgrades>()),
      _perksButton(*park.Root().FindBelow<GlobalBuffButton>()),
      _purchases(park.container.Get<BuildingPurchases>()),
      _config(process.container.Get<GameConfig>()),
      _balance(park.container.Get<RunningLevel>().Balance()),
      _level(_mGame.LevelNow()),
      _stats(process.container.Get<LevelStats>()) {
    _watching.Add(park.container.Get<SStationIncome>().Paid.Subscribe(
        [this](const Payout& payment) { ++_served[payment.type]; }));
}

void SensibleBuyer::Measure(double seconds) {
    const double share = seconds / PaceOver;
    for (const auto& [type, building] : _level.Buildings) {
        double& pace = _pace[type];
        pace += (std::exchange(_served[type], 0) / seconds - pace) * share;
    }
}

// It is bought as soon as there is money for its first step.
double SensibleBuyer::Buy() {
    const std::optional<Wish> chosen = _reckons ? SoonestToPay() : CheapestInReach();
    if (!chosen || chosen->next > _stats.Money.Get() || !chosen->buy()) return 0;
    ++_bought;
    const bool isThere = std::exchange(_place, chosen->place) == chosen->place;
    const double effort = isThere ? NextEffort : chosen->effort;
    return _holdsButtons && chosen->grows ? effort + Hold(*chosen->grows) : effort;
}

std::optional<SensibleBuyer::Wish> SensibleBuyer::SoonestToPay() {
    double best = 0;
    std::optional<Wish> chosen;
    for (Wish& wish : Wishes()) {
        const double wait = WaitFor(wish.all);
        if (chosen && wait >= best) continue;
        best = wait;
        chosen = std::move(wish);
    }
    return chosen;
}

std::optional<SensibleBuyer::Wish> SensibleBuyer::CheapestInReach() {
    std::vector<Wish> wishes = Wishes();
    std::erase_if(wishes, [this](const Wish& wish) { return wish.next > _stats.Money.Get(); });
    if (wishes.empty()) return {};
    const auto first = [](const Wish& wish) { return std::pair(!wish.isRide, wish.next); };
    return std::move(*std::ranges::min_element(wishes, {}, first));
}

// The finger stays down while the next level costs next to nothing, and rests at each star.
double SensibleBuyer::Hold(BuildingComponent& building) {
    static constexpr double Each = 0.1, NextToNothing = 0.05; // seconds; share of the money
    double seconds = 0;
    while (!_purchases.IsStar(building.CurrentLvl()) && building.ReactiveCanUpgrade().Get() &&
           building.NextUpgradeCost() < _stats.Money.Get() * NextToNothing && _purchases.Upgrade(building)) {
        ++_bought;
        seconds += Each;
    }
    return seconds;
}

// What costs less than a second brings in is bought without a thought.
double SensibleBuyer::WaitFor(const Growth& wished) const {
    const double income = std::max(IncomePerSecond(), 0.01);
    if (wished.price < income) return 0;
    return std::max(0., wished.price - _stats.Money.Get()) / income + wished.price / std::max(wished.gain, 1e-9);
}

std::vector<SensibleBuyer::Wish> SensibleBuyer::Wishes() {
    std::vector<Wish> wishes;
    for (const auto& [type, info] : _level.Buildings) {
        BuildingComponent& building = *info->BuildingComponent;
        if (building.ReactiveCanUpgrade().Get()) wishes.push_back(WishToGrow(building));
        if (building.ReactiveCanUnlock().Get() && building.BuildingInfo->BigUnlocked.Get())
            wishes.push_back(WishToBuild(building));
    }
    if (_park.container.Get<MUI>().GetWindow<LevelUpgradeScreen>().IsOpened.Get()) return wishes; // it sells the rest
    static constexpr int Shown = 30;
    const auto& offered = _mLevelUpgrades.LevelUpgradeSaveLoader().UncompletedUpgrades;
    for (const BaseLevelUpgrade* upgrade : offered | std::views::take(Shown))
        if (!_mLevelUpgrades.IsForLater(*upgrade) && !_mLevelUpgrades.NeedsPower(*upgrade))
            wishes.push_back(WishFor(*upgrade));
    return wishes;
}

SensibleBuyer::Wish SensibleBuyer::WishToGrow(BuildingComponent& building) const {
    return {.place = building.Owner().name,
            .all = NextGrowth(building),
            .next = DoubleConverter::GetRightRounded(building.NextUpgradeCost()),
            .effort = 1.5,
            .buy = [this, &building] { return _purchases.Upgrade(building); },
            .grows = &building};
}

SensibleBuyer::Wish SensibleBuyer::WishToBuild(BuildingComponent& building) const {
    const double price = DoubleConverter::GetRightRounded(building.NextUpgradeCost());
    return {.place = building.Owner().name + " site",
            .all = {.price = price, .gain = IncomeAt(building, 1) + (building.StationIndex < 2 ? 1 : 0)},
            .next = price,
            .effort = 5,
            .buy = [this, &building] { return _purchases.Unlock(building); },
            .isRide = true};
}

SensibleBuyer::Wish SensibleBuyer::WishFor(const BaseLevelUpgrade& upgrade) {
    const double price = DoubleConverter::GetRightRounded(_mLevelUpgrades.CostOf(upgrade));
    return {.place = "upgrades",
            .all = {.price = price, .gain = GainOf(dynamic_cast<const FloatUpgrade&>(upgrade))},
            .next = price,
            .effort = 2.5,
            .buy = [this, &upgrade] { return _mLevelUpgrades.Buy(upgrade); }};
}

void SensibleBuyer::BuyPerks(Perks which) const {
    if (!_perksButton.IsUnlocked()) return;
    auto& perks = _park.container.Get<GlobalBuffMediator>();
    const auto isForLater = [](const GlobalBuffList& perk) { return perk.Kind().starts_with("OfflineIncome"); };
    GlobalBuffList* cheapest = nullptr;
    for (const auto& perk : perks.Lists())
        if (!perk->IsMax() && (which == Perks::All || !isForLater(*perk)) &&
            (!cheapest || perk->NextCost() < cheapest->NextCost()))
            cheapest = perk.get();
    if (cheapest && cheapest->NextCost() <= _process.container.Get<GameStats>().HardBalance().Get())
        perks.Buy(*cheapest);
}

// One level, or all up to the next star, which doubles the income.
SensibleBuyer::Growth SensibleBuyer::NextGrowth(const BuildingComponent& building) const {
    const auto& prices = _balance.GetValueConfig(building.StationType()).PriceValueConfig();
    const int level = building.CurrentLvl(), most = _stats.BuildingMaxLevel.Get();
    const int park = _process.container.Get<GameStats>().LevelNumber();
    const double now = IncomeAt(building, level);
    Growth best, all;
    for (int to = level + 1; to <= most; ++to) {
        all.price += prices.GetUpgradePrice(building.StationIndex, to - 1, park);
        const bool isStar = _purchases.IsStar(to);
        if (to != level + 1 && !isStar) continue;
        all.gain = IncomeAt(building, to) - now + (isStar ? ZoneWorth() : 0);
        if (best.price == 0 || all.price / all.gain < best.price / best.gain) best = all;
        if (isStar) break;
    }
    return best;
}

// A guess, as players make it.
double SensibleBuyer::GainOf(const FloatUpgrade& upgrade) const {
    const double income = IncomePerSecond(), value = static_cast<double>(upgrade.ProvidedValue());
    const auto faster = [value](const Reactive<float>& now) { return value / static_cast<double>(now.Get()) - 1; };
    if (dynamic_cast<const AddCustomerUpgrade*>(&upgrade))
        return 0.6 * income * value / std::max(1, _stats.VisitorAmount.Get());
    if (dynamic_cast<const AddEmployeeUpgrade*>(&upgrade))
        return 0.6 * income * value / (1 + _stats.EmployeeAmount.Get());
    if (dynamic_cast<const AccelerateCustomersMotion*>(&upgrade))
        return 0.4 * income * faster(_stats.VisitorSpeedMultiplier);
    if (dynamic_cast<const AccelerateEmployeeMotion*>(&upgrade))
        return 0.4 * income * faster(_stats.EmployeeSpeedMultiplier);
    const auto* ofStation = dynamic_cast<const StationUpgrade*>(&upgrade);
    if (!ofStation) return income * (value - 1);
    const BuildingComponent& component = *_level.Buildings.at(ofStation->StationType())->BuildingComponent;
    const double share = dynamic_cast<const ChangeStationSpeed*>(&upgrade) ? 0.3 : 1;
    return share * IncomeAt(component, component.CurrentLvl()) * (value - 1);
}

double SensibleBuyer::VisitorsServed(StationType type) const {
    const auto pace = _pace.find(type);
    return std::max(pace == _pace.end() ? 0 : pace->second, ExpectedPace / 4);
}

double SensibleBuyer::IncomeAt(const BuildingComponent& building, int level) const {
    const StationType type = building.StationType();
    const double pace = building.CurrentLvl() == 0 ? ExpectedPace : VisitorsServed(type);
    return pace * _balance.GetValueConfig(type).IncomeValueConfig().GetRawProfit(building.StationIndex, level) *
           static_cast<double>(BuildingComponent::GetAutoMultiplier(level, _config) *
                               _mIncome.GetIncomeMultiplier(type));
}

double SensibleBuyer::IncomePerSecond() const {
    double sum = 0;
    for (const auto& [type, building] : _level.Buildings)
        if (building->IsActive.Get() && _pace.contains(type))
            sum += _pace.at(type) * _mIncome.IncomeOf(*building->BuildingComponent);
    return sum;
}

double SensibleBuyer::ZoneWorth() const {
    const LevelProgression& zones = *_level.LevelProgression();
    const auto next = static_cast<std::size_t>(_stats.StarsLevel.Get()) + 1;
    if (next >= zones._buildingUnlockDatas.size()) return 0;
    const int missing = zones._levelStarsDatas[next].StarsAmount - _mGame.LevelStarsAmount.Get();
    const BuildingInfo& first = *zones._buildingUnlockDatas[next].LevelProgressionBuildingInfos.front()->BuildingInfo;
    return IncomeAt(*first.BuildingComponent, 1) / std::max(missing, 1);
}
