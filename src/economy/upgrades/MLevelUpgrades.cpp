/*
 * Sells the running park's upgrades and keeps their effects and the saves together. Construct
 * loads the park's stats and the bought flags, then, outside events, works out the profit upgrades
 * anew and from them the stations' multipliers. Buy checks, takes the money, applies the upgrade
 * and records it; that last step also renews the coupon's use, saves both parts and tells the
 * listeners. After ClearSaves, Save does nothing.
 */
#include "economy/upgrades/MLevelUpgrades.h"

#include <algorithm>
#include <cmath>

#include "analytics/events/ProgressEvents.h"
#include "config/GameConfig.h"
#include "config/prices/LevelCoefficientConfig.h"
#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "economy/boosters/MBoosters.h"
#include "economy/money/Pay.h"
#include "economy/upgrades/LevelUpgrade.h"
#include "economy/upgrades/UpgradeLocks.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/saving/LevelStatsLoadSaver.h"
#include "saves/PrefsManager.h"

static const ServiceKind<MLevelUpgrades> mLevelUpgradesKind;

// Checks both ways: a kind of upgrade without a description would make DescriptionOf throw, as it
// looks up with at(), and a description needs an existing text for its term.
static void CheckDescriptions(ContentCheck& check, const std::string& document) {
    std::map<std::string, LevelUpgradeDescriptionConfig> descriptions;
    check.templates.ReadInto(descriptions, document);
    const std::string file = check.templates.FileOf(document).string();
    for (const auto& [kind, maker] : EntryKinds<BaseLevelUpgrade>())
        if (!descriptions.contains(kind)) check.Add(file + ": says nothing about '" + kind + "'");
    for (const auto& [kind, description] : descriptions)
        if (kind != KindName<UnlockNewSection>() && !check.hasText(description._topDescription)) // a text a section
            check.Add(file + ": /" + kind + "/_topDescription: there is no text for '" + description._topDescription +
                      "'");
}
static const DocumentKind descriptionsKind("config/UpgradeDescriptions", &CheckDescriptions);

void MLevelUpgrades::Construct(MGame& game, LevelStatsLoadSaver& levelStatsSaver, Templates& templates) {
    templates.ReadInto(_descriptions, "config/UpgradeDescriptions");
    _lifetime.Add(game.GamePaused.Subscribe([this] { Save(); }));
    _saveLoaders = {&levelStatsSaver, &_needs->levelUpgradeSaveLoader};
    for (ISaveLoader* part : _saveLoaders) part->Load();
    if (!_needs->runningLevel.IsEvent) { // Sweet Bay has prices of its own, and keeps what was bought as it was
        // Must come after loading and before RecalculateStationProfits, which multiplies the
        // values that the profit upgrades provide.
        RecalculateProfitUpgrades(_needs->runningLevel.Balance().LevelUpgradeMultiplier());
        RecalculateStationProfits();
    }
    UpdateCoupon();
}

void MLevelUpgrades::UpdateCoupon() const {
    _needs->mBoosters.GetBooster(BoosterType::DiscountCoupon)
        .HasUse.Set(!_needs->levelUpgradeSaveLoader.UncompletedUpgrades.empty());
}

// A station is shown as it looks in the park.
std::string MLevelUpgrades::PictureOf(const BaseLevelUpgrade& upgrade) const {
    if (const auto* section = dynamic_cast<const UnlockNewSection*>(&upgrade)) return section->_upgradeSprite.name;
    const auto* ofStation = dynamic_cast<const StationUpgrade*>(&upgrade);
    if (!ofStation) return DescriptionOf(upgrade)._sprite.name;
    const StationType type = ofStation->StationType();
    const std::string picture = _needs->runningLevel.PictureOf(type, _needs->levelStats.Station(type).SkinIndex.Get());
    return picture.empty() ? DescriptionOf(upgrade)._sprite.name : picture;
}

bool MLevelUpgrades::IsForLater(const BaseLevelUpgrade& upgrade) const {
    const auto* ofStation = dynamic_cast<const StationUpgrade*>(&upgrade);
    return ofStation && _needs->levelStats.Station(ofStation->StationType()).UpgradedLevelNumber.Get() == 0;
}

const BoosterBase& MLevelUpgrades::Coupon() const { return _needs->mBoosters.GetBooster(BoosterType::DiscountCoupon); }

double MLevelUpgrades::CostOf(const BaseLevelUpgrade& upgrade) const {
    return Coupon().Active() ? upgrade.Cost() * (1 - MBoosters::UpgradeDiscount) : upgrade.Cost();
}

bool MLevelUpgrades::NeedsPower(const BaseLevelUpgrade& upgrade) const { return !Locks().IsEnoughPower(upgrade); }

bool MLevelUpgrades::Buy(const BaseLevelUpgrade& upgrade) {
    // Stops a second press from paying twice, since SaveCompletion takes the upgrade out of this
    // list.
    if (std::ranges::count(_needs->levelUpgradeSaveLoader.UncompletedUpgrades, &upgrade) == 0) return false;
    if (NeedsPower(upgrade)) return false;
    const PrefsManager::Batch together(_needs->prefsManager); // the money, what it gives, and that it was bought
    // Last of the checks because it takes the money: nothing after it refuses the purchase.
    if (!Pay(_needs->levelStats, CostOf(upgrade))) return false;
    LevelUpgradePaid.Raise();
    _needs->progressEvents.OnLevelUpgraded(static_cast<int>(_needs->levelUpgradeSaveLoader.GetUpgradeIndex(upgrade)),
                                           DescriptionOf(upgrade)._analyticsString);
    upgrade.ApplyUpgrade(_needs->levelStats);
    SaveCompletion(upgrade);
    return true;
}

void MLevelUpgrades::GiveMoneyForFirst() {
    const double cost = _needs->levelUpgradeSaveLoader.UncompletedUpgrades.front()->Cost();
    // Were 1234 shown as 1240, 1240 would be needed; were it shown as 1230, then 1234, the cost
    // itself. The coupon is left out of this, and a player who has more keeps it.
    const double needed = std::max(cost, DoubleConverter::GetRightRounded(cost)); // the price that is shown is round
    if (_needs->levelStats.Money.Get() < needed) _needs->levelStats.Money.Set(needed);
}

void MLevelUpgrades::SaveCompletion(const BaseLevelUpgrade& bought) {
    _needs->levelUpgradeSaveLoader.SaveCompletion(bought);
    // Reads the uncompleted list, so it has to follow the loader's SaveCompletion: after the last
    // purchase the coupon has no more use.
    UpdateCoupon();
    Save();
    UpgradesListUpdated.Raise();
    LevelUpgradesBought.Raise();
}

void MLevelUpgrades::Save() {
    if (!_canSave) return;
    for (ISaveLoader* part : _saveLoaders) part->Save();
}

void MLevelUpgrades::ClearSaves() {
    for (ISaveLoader* part : _saveLoaders) part->ClearSaves();
    // Construct subscribed Save to the game's pause, which would otherwise write this park's data
    // again after it was cleared.
    _canSave = false;
}

void MLevelUpgrades::ClearSavesByDebug() {
    for (ISaveLoader* part : _saveLoaders) part->ClearSavesByDebug();
    UpgradesListUpdated.Raise();
}

static float PartOfWay(std::size_t place, std::size_t count) {
    // Gives 0 for the first and 1 for the last: index 2 among 5 is 2 / 4 = 0.5. A list of one
    // gives 0 instead of dividing by zero.
    return count < 2 ? 0 : static_cast<float>(place) / static_cast<float>(count - 1);
}

// Together the station's upgrades pay so many times as much, each by its weight.
static void PayMore(StationType station, double times, const std::vector<ChangeStationProfit*>& upgrades,
                    const std::vector<double>& weights) {
    double sum = 0;
    for (std::size_t i = 0; i < upgrades.size(); ++i)
        if (upgrades[i]->StationType() == station) sum += weights[i];
    // The factors multiply to times, because the weights divided by their sum add up to 1. Times 8
    // with weights 1 and 2 makes the base 2 and the factors 2 and 4. A sum near zero gives a base
    // of 1, and so factors of 1.
    const double base = sum < 1e-5 ? 1 : std::pow(times, 1 / sum);
    for (std::size_t i = 0; i < upgrades.size(); ++i)
        if (upgrades[i]->StationType() == station) upgrades[i]->SetCustomFixCoefficient(std::pow(base, weights[i]));
}

// Late parks make up for their prices: the profit upgrades of each station together pay more, the more so the later the
// station comes.
void MLevelUpgrades::RecalculateProfitUpgrades(const ILevelUpgradeMultiplier& prices) {
    const LateBalanceFixData* fix = dynamic_cast<const LevelCoefficientConfig&>(prices).LateBalanceFix();
    if (!fix) return;
    std::vector<ChangeStationProfit*> upgrades;
    for (const auto& upgrade : _needs->levelUpgradeSaveLoader.GetAllUpgrades()._levelUpgrades)
        if (auto* profit = dynamic_cast<ChangeStationProfit*>(upgrade.get())) upgrades.push_back(profit);
    const Curve& byUpgrade = _needs->gameConfig.FixPowerForUpgradeList;
    std::vector<double> weights;
    // One weight for each entry of upgrades, at the same index, as PayMore reads both together.
    // The place counts among the profit upgrades of all stations, not within one.
    for (std::size_t i = 0; i < upgrades.size(); ++i)
        weights.push_back(static_cast<double>(byUpgrade.At(PartOfWay(i, upgrades.size()) * byUpgrade.End())));

    // A multiplier of 5 and an IncomeCoefficient of 0.5 give (5 - 1) * 0.5 + 1 = 3; a multiplier
    // below 1 counts as 1.
    const double income =
        std::max(0., prices.GetUpgradeMultiplier() - 1) * static_cast<double>(fix->IncomeCoefficient) + 1;
    const auto& sequence = _needs->levelConfig._stationSequence;
    for (std::size_t i = 0; i < sequence.size(); ++i) {
        const auto share =
            static_cast<double>(_needs->gameConfig.FixPowerForStationList.At(PartOfWay(i, sequence.size())));
        // Blends between 1 and income: with an income of 3, a share of 0.25 gives 1.5, and a share
        // of 0 gives 1.
        PayMore(sequence[i], 1 - share + income * share, upgrades, weights);
    }
}

// The content may have changed since they were bought.
void MLevelUpgrades::RecalculateStationProfits() {
    std::map<StationType, float> products;
    // Stations without a bought profit upgrade are set to 1, replacing what they had; bought
    // upgrades for stations outside the sequence are passed over.
    for (const StationType type : _needs->levelConfig._stationSequence) products[type] = 1;
    for (const BaseLevelUpgrade* upgrade : _needs->levelUpgradeSaveLoader.GetCompletedUpgrades()) {
        const auto* profit = dynamic_cast<const ChangeStationProfit*>(upgrade);
        if (profit && products.contains(profit->StationType()))
            products[profit->StationType()] *= profit->ProvidedValue();
    }
    for (const auto& [type, product] : products) _needs->levelStats.Station(type).ProfitMultiplier.Set(product);
}
