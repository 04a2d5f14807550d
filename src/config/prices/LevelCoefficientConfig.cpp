/*
 * Works out the factor by which level upgrades get dearer from park to park, out of remote
 * switches and texts that are read once, in the constructor. GetUpgradeMultiplier takes the
 * current park from the game stats on each call and evaluates the curve at it. With the new
 * balance the curve starts again every five parks and a cycle modifier scales it; without it, the
 * late fix can shift the index first.
 */
#include "config/prices/LevelCoefficientConfig.h"

#include <spdlog/spdlog.h>

#include <cmath>

#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "saves/InvariantNumbers.h"
#include "saves/Records.h"

namespace RemoteKeys {
static const RemoteKey<std::string> LateBalanceFixData{"late_balance_fix_data"};
static const RemoteKey<std::string> LevelBalanceCurveCoefficients{"level_balance_curve_coefficients"};
static const RemoteKey<std::string> NewBalanceModifiers{"new_balance_modifiers"};
static const RemoteKey<bool> UseLateBalanceFix{"use_late_balance_fix"};
static const RemoteKey<bool> UseLevelCoefficients{"use_level_coefficients"};
static const RemoteKey<bool> UseNewBalance{"use_new_balance"};
} // namespace RemoteKeys

namespace {

struct CurveCoefficients {
    float A = 1, B = 1, C = 1;
};
BOOST_DESCRIBE_STRUCT(CurveCoefficients, (), (A, B, C))

} // namespace

CycleModifiers::CycleModifiers(const std::string& list) {
    // The bound includes the end of the text, so the piece after the last ';' is parsed too, even
    // when it is empty. One piece that is no finite number discards the whole list.
    for (std::size_t begin = 0; begin <= list.size();) {
        const std::size_t end = std::min(list.find(';', begin), list.size());
        const std::optional<double> modifier = ParseInvariant(std::string_view(list).substr(begin, end - begin));
        if (!modifier || !std::isfinite(*modifier)) {
            spdlog::error("new_balance_modifiers '{}' is no list of numbers: prices don't change with the cycle", list);
            _modifiers.clear();
            return;
        }
        _modifiers.push_back(*modifier);
        begin = end + 1;
    }
}

double CycleModifiers::Of(int cycle) const {
    if (cycle <= 0 || _modifiers.empty()) return 1;
    const auto place = static_cast<std::size_t>(cycle) - 1;
    if (place < _modifiers.size()) return _modifiers[place];
    const double last = _modifiers.back();
    // With "1.5;2" the step is 0.5, so cycle 3 gives 2 + 0.5 * 1 = 2.5.
    const double step = _modifiers.size() > 1 ? last - _modifiers[_modifiers.size() - 2] : 0;
    return last + step * static_cast<double>(place + 1 - _modifiers.size());
}

LevelCoefficientConfig::LevelCoefficientConfig(const BalanceValues& parks, const MRemoteConfig& remotes,
                                               const GameStats& gameStats)
    : _gameStats(gameStats),
      _useNewBalance(remotes.GetBooleanValue(RemoteKeys::UseNewBalance)),
      _modifiers(remotes.GetStringValue(RemoteKeys::NewBalanceModifiers)) {
    CurveCoefficients curve;
    const auto& curveKey = RemoteKeys::LevelBalanceCurveCoefficients;
    const bool hasCurve = ReadRecord(curveKey, remotes.GetStringValue(curveKey), curve);
    _isActive = hasCurve && remotes.GetBooleanValue(RemoteKeys::UseLevelCoefficients);
    // The remote coefficients scale the parks' own ones field by field, so a 1 leaves its field as
    // it is.
    _curve = {static_cast<double>(curve.A) * parks.A, static_cast<double>(curve.B) * parks.B,
              static_cast<double>(curve.C) * parks.C};

    const std::string fixText = remotes.GetStringValue(RemoteKeys::LateBalanceFixData);
    LateBalanceFixData fix;
    if (remotes.GetBooleanValue(RemoteKeys::UseLateBalanceFix) && !fixText.empty() &&
        ReadRecord(RemoteKeys::LateBalanceFixData, fixText, fix))
        _fixData = fix;
}

int LevelCoefficientConfig::ConvertIndex(int levelIndex) const {
    if (!_fixData || _useNewBalance) return levelIndex;
    const int from = _fixData->Level - 1;
    // With Level 11, from is 10: indexes 10 and 11 both become 10, 12 and 13 become 11.
    return levelIndex >= from ? from + (levelIndex - from) / 2 : levelIndex;
}

double LevelCoefficientConfig::GetLevelCoefficient(int levelIndex) const {
    const int index = ConvertIndex(levelIndex);
    if (index == 0 || !_isActive) return 1;
    return _curve.At(index + 1);
}

double LevelCoefficientConfig::GetUpgradeMultiplier() const {
    const int level = _gameStats.LevelNumber();
    if (!_useNewBalance) return GetLevelCoefficient(level);
    // Index 7 is cycle 1, place 2: the first modifier times the coefficient of index 2.
    return _modifiers.Of(level / ParksInCycle) * GetLevelCoefficient(level % ParksInCycle);
}

const LateBalanceFixData* LevelCoefficientConfig::LateBalanceFix() const {
    // Level counts from 1 and LevelNumber from 0, hence the 1 less.
    return _fixData && _gameStats.LevelNumber() >= _fixData->Level - 1 ? &*_fixData : nullptr;
}
