/*
 * Prices a park's upgrades, writes their effect into LevelStats and puts it into words for the
 * player. CheckSettings reads the price text by itself, while Cost needs Construct to have run
 * first. ProvidedValue is what takes effect and VisualProvidedValue is what ValueText shows; the
 * two part after SetCustomFixCoefficient. A speed for people overwrites the one before it, but
 * amounts and factors pile up, so applying such an upgrade twice to the same stats counts twice.
 */
#include "economy/upgrades/LevelUpgrade.h"

#include <cmath>

#include "config/prices/IBalanceConfig.h"
#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"

static const EntryKind<BaseLevelUpgrade, AccelerateCustomersMotion, AccelerateEmployeeMotion, AddCustomerUpgrade,
                       AddEmployeeUpgrade, ChangeStationProfit, ChangeStationSpeed, MultiplyAllProfit, UnlockNewSection>
    upgradeKinds;

// Halves go to the even neighbour in the default rounding mode; a bare cast would cut 3.5 down to
// 3.
static int Whole(float value) { return static_cast<int>(std::nearbyint(value)); }

static void Multiply(Reactive<float>& factor, float by) { factor.Set(factor.Get() * by); }

void BaseLevelUpgrade::CheckSettings(const ContentCheck&) const {
    // Splits "1.5K" after its last digit: the number is 1.5, and the suffix counts as known if the
    // whole text reads as more than that. Without a digit, npos + 1 wraps to 0 and all of it is
    // suffix.
    const std::size_t length = _costStr.find_last_of("0123456789") + 1;
    const double number = DoubleConverter::StringToDouble(_costStr.substr(0, length));
    const bool isKnown = length == _costStr.size() || DoubleConverter::StringToDouble(_costStr) > number;
    if (number <= 0 || !isKnown) throw ContentError("/_costStr", "needs a price such as 1.5K");
}

// The object is polymorphic, so typeid gives the derived class; renaming a class therefore changes
// the key to its description.
std::string BaseLevelUpgrade::Kind() const { return boost::core::demangle(typeid(*this).name()); }

void BaseLevelUpgrade::Construct(const ILevelUpgradeMultiplier& multiplier) {
    // Only the address is kept, so the multiplier must outlive the upgrade.
    _levelUpgradeMultiplier = &multiplier;
    _cost = DoubleConverter::StringToDouble(_costStr);
}

void LevelUpgradesConfig::CheckSettings(const ContentCheck&) const {
    double before = 0;
    for (std::size_t i = 0; i < _levelUpgrades.size(); ++i) {
        if (!_levelUpgrades[i]) continue; // its kind is unknown, which was told already
        const double cost = DoubleConverter::StringToDouble(_levelUpgrades[i]->_costStr);
        // Equal prices may follow each other: 100, 100, 250 passes, while 100, 250, 200 fails at
        // index 2.
        if (cost < before)
            throw ContentError("/_levelUpgrades/" + std::to_string(i), "is cheaper than the one before it");
        before = cost;
    }
}

// The multiplier is asked on each call, so the price follows its changes.
double BaseLevelUpgrade::Cost() const { return _cost * _levelUpgradeMultiplier->GetUpgradeMultiplier(); }

std::string FloatUpgrade::TopDescription(const LevelUpgradeDescriptionConfig& config, Texts& texts) const {
    return texts.Get(config._topDescription, VisualProvidedValue(), SecondLineRichText);
}

std::string FloatUpgrade::ValueText() const {
    static constexpr float LargestPlain = 1000;
    const float value = VisualProvidedValue();
    // Exactly 1000 still shows plain.
    return value > LargestPlain ? DoubleConverter::ToPrettyString(static_cast<double>(value))
                                : fmt::format("{}", value);
}

std::string StationUpgrade::TopDescription(const LevelUpgradeDescriptionConfig& config, Texts& texts) const {
    return texts.Get(config._topDescription, ValueText(), SecondLineRichText,
                     texts.Get(boost::describe::enum_to_string(_stationType, "")));
}

void AccelerateCustomersMotion::ApplyUpgrade(LevelStats& stats) const {
    stats.VisitorSpeedMultiplier.Set(ProvidedValue());
}

void AccelerateEmployeeMotion::ApplyUpgrade(LevelStats& stats) const {
    stats.EmployeeSpeedMultiplier.Set(ProvidedValue());
}

void AddCustomerUpgrade::ApplyUpgrade(LevelStats& stats) const {
    stats.VisitorAmount.Set(stats.VisitorAmount.Get() + Whole(ProvidedValue()));
}

std::string AddCustomerUpgrade::TopDescription(const LevelUpgradeDescriptionConfig& config, Texts& texts) const {
    if (_specialDescription.empty()) return FloatUpgrade::TopDescription(config, texts);
    return texts.Get(_specialDescription, VisualProvidedValue(), SecondLineRichText);
}

void AddEmployeeUpgrade::ApplyUpgrade(LevelStats& stats) const {
    stats.EmployeeAmount.Set(stats.EmployeeAmount.Get() + Whole(ProvidedValue()));
}

void ChangeStationProfit::ApplyUpgrade(LevelStats& stats) const {
    Multiply(stats.Station(_stationType).ProfitMultiplier, ProvidedValue());
}

// Shown are whole numbers, above 10 only every fifth.
void ChangeStationProfit::SetCustomFixCoefficient(double coefficient) {
    // Starts from _providedValue, so a second call replaces the first coefficient and doesn't
    // compound it.
    const float value = _providedValue * static_cast<float>(coefficient);
    _valueChanged = true;
    _changedValue = _visualChangedValue = value;
    if (value >= 1000) return;
    // Up to 10 this rounds to the nearest whole, halves up: 2.5 gives 3. Above 10 it goes up to
    // the next fifth, unless the value is less than 0.5 past one: 12.3 becomes 16.8, less 1.8, so
    // 15; 15.4 stays at 15. The effect keeps the exact value.
    const float step = value > 10 ? 5 : 1, above = value + step - 0.5f;
    _visualChangedValue = std::nearbyint(above - std::fmod(above, step));
}

void ChangeStationSpeed::ApplyUpgrade(LevelStats& stats) const {
    Multiply(stats.Station(_stationType).SpeedMultiplier, ProvidedValue());
}

void MultiplyAllProfit::ApplyUpgrade(LevelStats& stats) const { Multiply(stats.AllProfitMultiplier, ProvidedValue()); }

void UnlockNewSection::ApplyUpgrade(LevelStats& stats) const { stats.UnlockedSections.Add(Whole(ProvidedValue())); }

// Each section has a text of its own.
std::string UnlockNewSection::TopDescription(const LevelUpgradeDescriptionConfig& config, Texts& texts) const {
    const char* park = boost::describe::enum_to_string(_eventLevelType, "");
    return texts.Get(fmt::format("{}_{}_{}", config._topDescription, park, Whole(_providedValue)), _providedValue,
                     SecondLineRichText);
}
