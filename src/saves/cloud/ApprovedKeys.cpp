/*
 * Collects the keys by type, all in the constructor: first the fixed ones of PrefKeys, then those
 * made for each configured park and for the event, and last those that components below the park
 * root add.
 */
#include "saves/cloud/ApprovedKeys.h"

#include <span>

#include "config/GameConfig.h"
#include "core/stats/AdditionalLevelKey.h"
#include "engine/scene/Object.h"
#include "saves/PrefKeys.h"
#include "saves/time/MAfkTimer.h"

namespace {

std::vector<std::string> ListOf(std::span<const char* const> keys) { return {keys.begin(), keys.end()}; }

} // namespace

ApprovedKeys::ApprovedKeys(const GameConfig& gameConfig, const Object& parkRoot)
    : IntKeys(ListOf(PrefKeys::IntKeys())),
      FloatKeys(ListOf(PrefKeys::FloatKeys())),
      StringKeys(ListOf(PrefKeys::StringKeys())),
      DoubleKeys(ListOf(PrefKeys::DoubleKeys())) {
    // MAfkTimer saves these two as a pair, the exit moment as text and the owed seconds as a
    // float, so they have to travel together.
    const auto addTimesAway = [this](const LevelConfig& park) {
        StringKeys.push_back(PrefKeys::LevelExitTimePrefix + park.name);
        FloatKeys.push_back(MAfkTimer::OwedLevelTimePrefix + park.name);
    };
    for (const LevelConfig& park : gameConfig.LevelConfigs) addTimesAway(park);
    // Without a name the keys would be the bare prefixes.
    if (!gameConfig._eventConfig.name.empty()) addTimesAway(gameConfig._eventConfig);
    const std::string event = AdditionalLevelKey::GetKeyByType(AdditionalLevelKeyType::Event);
    for (const char* record : {PrefKeys::FastChangingData, PrefKeys::LevelUpgradeData, PrefKeys::SlowlyChangingData})
        StringKeys.push_back(record + event);
    IntKeys.push_back(PrefKeys::RewardedStarsLevel + event);

    // The makers add to this same object, so the other lists have to be filled before. What comes
    // below the root later isn't asked.
    for (const IMakesKeys* maker : parkRoot.FindAllBelow<IMakesKeys>()) maker->AddKeysTo(*this);
}

std::vector<std::string> ApprovedKeys::All() const {
    std::vector<std::string> all;
    for (const auto* keys : {&IntKeys, &FloatKeys, &DoubleKeys, &StringKeys})
        all.insert(all.end(), keys->begin(), keys->end());
    return all;
}
