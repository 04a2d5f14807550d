/*
 * Declares the badges, their tiers and the service that stores them. Others read the list and the
 * reactive mark for unseen badges, or listen to Granted; changes go through GrantAchievement and
 * MarkAchievementAsSeen.
 */
#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "candyshop/difficulty/DifficultySavedData.h"
#include "config/LevelConfig.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"

class CandyShopDifficulty;
class CandyShopEvents;
class CandyShopProgress;
class Container;
class EconomyEvents;
class GameConfig;
class PrefsManager;

// The numbers matter: a higher tier must have a higher value, because GrantAchievement compares
// them, and MedalOf uses them as indices.
enum class AchievementTier { None = 0, Bronze = 1, Silver = 2, Gold = 3 };
BOOST_DESCRIBE_ENUM(AchievementTier, None, Bronze, Silver, Gold)
const char* MedalOf(AchievementTier tier); // its icon

// Difficulty, level type and start time together tell which badges compete; the tier decides which
// of them stays.
struct AchievementData { // one badge
    AchievementTier _tier = AchievementTier::None;
    Difficulty _difficulty = Difficulty::None;
    EventLevelType _levelType = EventLevelType::None;
    std::string _eventStartTime; // tells which event it was
};
BOOST_DESCRIBE_STRUCT(AchievementData, (), (_tier, _difficulty, _levelType, _eventStartTime))

// Achievements: the badges of all events. Of each event and way the player keeps the best.
class CandyShopAchievements {
public:
    // Raised once a badge is in the list and saved, not for one that loses to a better badge.
    Signal<const AchievementData&> Granted;

    void Construct();
    static constexpr auto Inject = &CandyShopAchievements::Construct;

    const std::vector<AchievementData>& AchievementList() const { return _list; }
    bool HasOneOfThisEvent() const;
    const Reactive<bool>& HaveNewAchievements() const { return _haveNewAchievements; } // not seen yet

    void GrantAchievement(AchievementTier tier);
    void MarkAchievementAsSeen();

private:
    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        EconomyEvents& economyEvents;
        const CandyShopEvents& candyShopEvents;
        const CandyShopDifficulty& candyShopDifficulty;
        const CandyShopProgress& candyShopProgress;
        const GameConfig& gameConfig;
    };
    Given<Needs> _needs;
    std::vector<AchievementData> _list;
    Reactive<bool> _haveNewAchievements;
};
