#include "app/SensiblePlayer.h"

#include <algorithm>
#include <cmath>

#include "app/Game.h"
#include "core/texts/DoubleConverter.h"
#include "economy/income/MIncome.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/game/MGame.h"
#include "park/income/SStationIncome.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "saves/GameConfig.h"
#include "saves/GameStats.h"
#include "saves/LevelStats.h"

BOOST_DESCRIBE_STRUCT(SensiblePlayer::Offer, (), (kind, _costStr, _providedValue, _stationType))

namespace {

constexpr double LooksEach = 0.25;    // seconds
constexpr double PaceOver = 45;       // seconds over which income is judged
constexpr double ExpectedPace = 0.12; // visitors a second at a new building

struct UpgradeList {
    std::vector<SensiblePlayer::Offer> _levelUpgrades;
};
BOOST_DESCRIBE_STRUCT(UpgradeList, (), (_levelUpgrades))

} // namespace

Scene* SensiblePlayer::FindPark(const Game& game) {
    for (const auto& scene : game.process.scenes.All())
        if (scene->Root().FindBelow<MGame>()) return scene.get();
    return nullptr;
}

SensiblePlayer::SensiblePlayer(Game& game)
    : _process(game.process),
      _park(*FindPark(game)),
      _mGame(_park.container.Get<MGame>()),
      _mIncome(_park.container.Get<MIncome>()),
      _config(_process.container.Get<GameConfig>()),
      _level(*_mGame.CurrentLevel.Get()),
      _stats(_process.container.Get<LevelStats>()),
      _began(game.process.clock.GameTime()),
      _freeAt(_began),
      _lastLook(_began) {
    UpgradeList upgrades;
    _process.templates.ReadInto(upgrades, _park.container.Get<LevelConfig>().LevelUpgradesConfig());
    _offers = upgrades._levelUpgrades;
    _watching.Add(_park.Root().FindBelow<SStationIncome>()->Paid.Subscribe([this](const Payout& payment) {
        const auto& place = dynamic_cast<const Component&>(*payment.owner);
        ++_served[place.Owner().FindAbove<BuildingInfo>()->StationType()];
    }));
    _watching.Add(_stats.StarsLevel.SubscribeChanges([this](int level) { // each new zone brings a reward
        if (level > 0) _stats.Money.Set(_stats.Money.Get() + _level.LevelProgression()->GetZoneReward(level));
    }));
}

void SensiblePlayer::Step() {
    const double now = _process.clock.GameTime();
    if (now < _lastLook + LooksEach) return;
    Measure();
    _lastLook = now;
    NoteMilestones();
    for (EmployeeInfo* hired : _process.infos.OfType<EmployeeInfo>())
        if (!hired->UnpackingInfo->UnpackingParams.Get().IsUnpacked)
            hired->UnpackingInfo->UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
    if (now >= _freeAt) Choose();
}

void SensiblePlayer::Measure() {
    const double share = LooksEach / PaceOver;
    for (const auto& [type, building] : _level.Buildings) {
        double& pace = _pace[type];
        pace += (std::exchange(_served[type], 0) / LooksEach - pace) * share;
    }
}

// What seems affordable soonest and pays back soonest. It is bought as soon as there is money for its first step.
void SensiblePlayer::Choose() {
    const double income = std::max(IncomePerSecond(), 0.01), money = _stats.Money.Get();
    double best = 0;
    std::optional<Wish> chosen;
    for (Wish& wish : Wishes()) {
        const double score = std::max(0., wish.price - money) / income + wish.price / std::max(wish.gain, 1e-9);
        if (chosen && score >= best) continue;
        best = score;
        chosen = std::move(wish);
    }
    if (!chosen || chosen->next > money) return;
    _stats.Money.Set(money - chosen->next);
    chosen->buy();
    ++_purchases;
    _freeAt = _process.clock.GameTime() + (chosen->place == _place ? 0.3 : chosen->effort);
    _place = chosen->place;
}

std::vector<SensiblePlayer::Wish> SensiblePlayer::Wishes() {
    std::vector<Wish> wishes;
    for (const auto& [type, info] : _level.Buildings) {
        BuildingComponent& building = *info->BuildingComponent;
        if (building.ReactiveCanUpgrade().Get()) wishes.push_back(WishToGrow(building));
        if (building.ReactiveCanUnlock().Get() && building.BigUnlocked.Get()) wishes.push_back(WishToBuild(building));
    }
    static constexpr std::size_t Shown = 30;
    for (std::size_t i = 0; i < std::min(_offers.size(), Shown); ++i) wishes.push_back(WishFor(_offers[i], i));
    return wishes;
}

// One level, or all up to the next star, which doubles the income.
SensiblePlayer::Wish SensiblePlayer::WishToGrow(BuildingComponent& building) const {
    const auto& prices = _config.Balance().GetValueConfig(building.StationType()).PriceValueConfig();
    const int level = building.CurrentLvl(), most = _stats.BuildingMaxLevel.Get();
    const double now = IncomeAt(building, level);
    Wish wish{.place = building.Owner().name,
              .next = DoubleConverter::GetRightRounded(building.NextUpgradeCost()),
              .effort = 1.5,
              .buy = [this, &building] { Grow(building); }};
    double price = 0;
    for (int to = level + 1; to <= most; ++to) {
        price += prices.GetUpgradePrice(building.StationIndex, to - 1, _config.Stats().LevelNumber());
        const bool isStar = IsStar(to);
        if (to != level + 1 && !isStar) continue;
        const double gain = IncomeAt(building, to) - now + (isStar ? ZoneWorth() : 0);
        if (wish.price == 0 || price / gain < wish.price / wish.gain) {
            wish.price = price;
            wish.gain = gain;
        }
        if (isStar) break;
    }
    return wish;
}

// What the window of the building does.
void SensiblePlayer::Grow(BuildingComponent& building) const {
    building.Upgrade();
    if (IsStar(building.CurrentLvl())) building.EventStarReceived.Raise();
}

bool SensiblePlayer::IsStar(int level) const {
    return std::count(_config.StarLevels1.begin(), _config.StarLevels1.end(), level) > 0;
}

SensiblePlayer::Wish SensiblePlayer::WishToBuild(BuildingComponent& building) const {
    const double price = DoubleConverter::GetRightRounded(building.NextUpgradeCost());
    return {.place = building.Owner().name + " site",
            .price = price,
            .gain = IncomeAt(building, 1) + (building.StationIndex < 2 ? 1 : 0),
            .next = price,
            .effort = 5,
            .buy = [&building] { building.Unlock(); }};
}

SensiblePlayer::Wish SensiblePlayer::WishFor(const Offer& offer, std::size_t index) {
    const double price =
        DoubleConverter::GetRightRounded(DoubleConverter::StringToDouble(offer._costStr) *
                                         _config.Balance().LevelUpgradeMultiplier().GetUpgradeMultiplier());
    const double income = IncomePerSecond(), value = offer._providedValue;
    const auto ofStation = [&] {
        const auto building = _level.Buildings.find(offer._stationType);
        return building == _level.Buildings.end() || !building->second->IsActive.Get()
                   ? 0
                   : IncomeAt(*building->second->BuildingComponent, building->second->BuildingComponent->CurrentLvl());
    };
    double gain = 0;
    if (offer.kind == "AddCustomerUpgrade") gain = 0.6 * income * value / std::max(1, _stats.VisitorAmount.Get());
    if (offer.kind == "AddEmployeeUpgrade") gain = 0.6 * income * value / (1 + _stats.EmployeeAmount.Get());
    if (offer.kind == "AccelerateCustomersMotion")
        gain = 0.4 * income * (value / static_cast<double>(_stats.VisitorSpeedMultiplier.Get()) - 1);
    if (offer.kind == "AccelerateEmployeeMotion")
        gain = 0.4 * income * (value / static_cast<double>(_stats.EmployeeSpeedMultiplier.Get()) - 1);
    if (offer.kind == "MultiplyAllProfit") gain = income * (value - 1);
    if (offer.kind == "ChangeStationProfit") gain = ofStation() * (value - 1);
    if (offer.kind == "ChangeStationSpeed") gain = 0.3 * ofStation() * (value - 1);
    return {.place = "upgrades", .price = price, .gain = gain, .next = price, .effort = 2.5, .buy = [this, index] {
                Apply(_offers[index]);
                _offers.erase(_offers.begin() + static_cast<std::ptrdiff_t>(index));
            }};
}

void SensiblePlayer::Apply(const Offer& offer) {
    const auto value = static_cast<float>(offer._providedValue);
    const auto add = [&](Reactive<int>& amount) { amount.Set(amount.Get() + static_cast<int>(std::nearbyint(value))); };
    const auto multiply = [&](Reactive<float>& factor) { factor.Set(factor.Get() * value); };
    if (offer.kind == "AddCustomerUpgrade") add(_stats.VisitorAmount);
    if (offer.kind == "AddEmployeeUpgrade") add(_stats.EmployeeAmount);
    if (offer.kind == "AccelerateCustomersMotion") _stats.VisitorSpeedMultiplier.Set(value);
    if (offer.kind == "AccelerateEmployeeMotion") _stats.EmployeeSpeedMultiplier.Set(value);
    if (offer.kind == "MultiplyAllProfit") multiply(_stats.AllProfitMultiplier);
    if (offer.kind == "ChangeStationProfit") multiply(_stats.Station(offer._stationType).ProfitMultiplier);
    if (offer.kind == "ChangeStationSpeed") multiply(_stats.Station(offer._stationType).SpeedMultiplier);
}

double SensiblePlayer::VisitorsServed(StationType type) const {
    const auto pace = _pace.find(type);
    return std::max(pace == _pace.end() ? 0 : pace->second, ExpectedPace / 4);
}

double SensiblePlayer::IncomeAt(const BuildingComponent& building, int level) const {
    const StationType type = building.StationType();
    const double pace = building.CurrentLvl() == 0 ? ExpectedPace : VisitorsServed(type);
    return pace *
           _config.Balance().GetValueConfig(type).IncomeValueConfig().GetRawProfit(building.StationIndex, level) *
           static_cast<double>(BuildingComponent::GetAutoMultiplier(level, _config) *
                               _mIncome.GetIncomeMultiplier(type));
}

double SensiblePlayer::IncomePerSecond() const {
    double sum = 0;
    for (const auto& [type, building] : _level.Buildings)
        if (building->IsActive.Get() && _pace.contains(type))
            sum += _pace.at(type) * building->BuildingComponent->CurrentIncome() *
                   static_cast<double>(_mIncome.GetIncomeMultiplier(type));
    return sum;
}

double SensiblePlayer::ZoneWorth() const {
    const LevelProgression& zones = *_level.LevelProgression();
    const auto next = static_cast<std::size_t>(_stats.StarsLevel.Get()) + 1;
    if (next >= zones._buildingUnlockDatas.size()) return 0;
    const int missing = zones._levelStarsDatas[next].StarsAmount - _mGame.LevelStarsAmount.Get();
    const BuildingInfo& first = *zones._buildingUnlockDatas[next].LevelProgressionBuildingInfos.front()->BuildingInfo;
    return IncomeAt(*first.BuildingComponent, 1) / std::max(missing, 1);
}

void SensiblePlayer::NoteMilestones() {
    const auto note = [this](const std::string& name) {
        if (SecondsOf(name) < 0) _milestones.push_back({name, _process.clock.GameTime() - _began});
    };
    for (const auto& [type, building] : _level.Buildings)
        if (building->IsActive.Get()) note(building->Owner().name);
    for (int zone = 2; zone <= _stats.StarsLevel.Get() + 1; ++zone) note("zone " + std::to_string(zone));
    if (_mGame.LevelCompleted.Get()) note("all at the top");
    if (_mGame.IsMaxStarLevel()) note("complete");
}

double SensiblePlayer::SecondsOf(const std::string& milestone) const {
    for (const Milestone& reached : _milestones)
        if (reached.name == milestone) return reached.seconds;
    return -1;
}
