#pragma once
#include <string_view>
#include <vector>

// Keys that several parts of the game know; any other is declared where it is used, as PrefKey.h shows. The texts stand
// in players' files: they stay as they are, odd spellings included. A prefix is completed by its feature with an id or
// a name.
namespace PrefKeys {

// All keys that travel with the cloud copy, by the type that they hold.
std::vector<const char*> IntKeys();
std::vector<const char*> FloatKeys();
std::vector<const char*> StringKeys();
std::vector<const char*> DoubleKeys();
const char* TypeOf(std::string_view key); // "int", "float", "double", or "string", also for other keys

// whole numbers
inline constexpr const char* GameStartIsEnded = "Pref_Is_Ended";
inline constexpr const char* PlayerFirstSession = "PlayerFistSession";
inline constexpr const char* FirstRewardShown = "first_reward_shown";
inline constexpr const char* FirstSession = "MG_FirstSession";
inline constexpr const char* AbTestNumber = "Pref_ab_test_number";
inline constexpr const char* LevelNumber = "GS_LevelNumber";
inline constexpr const char* SessionNumber = "GS_SessionNumber";
inline constexpr const char* BusinessBooks = "GS_BusinesBooks";
inline constexpr const char* GoldenDust = "GoldenDust";
inline constexpr const char* Tickets = "GS_Tickets";
inline constexpr const char* UpgradeMenuTutorialArrowClosed = "UMB_TutorialArrowClosed";
inline constexpr const char* UpgradeMenuTutorialArrowShown = "UMB_TutorialArrowShown";
inline constexpr const char* IsLevelUpScreenClosed = "is_level_up_screen_closed";
inline constexpr const char* PushableTutorialShown = "PushableTutorialShown";
inline constexpr const char* ChestsActivated = "SW_ChestsActivated"; // boxes are sold, and promised
inline constexpr const char* PromoCodeUsedPrefix = "PROMO_CODE_USED_";
inline constexpr const char* UseCalendarV1Config = "UseCalendarV1Config";
inline constexpr const char* LastAdditionalKeyType = "LastAdditionalKeyType";

// single-precision numbers
inline constexpr const char* TimeInGame = "TimeInGame"; // seconds, of all sessions
inline constexpr const char* BundleVersion = "BundleVersion";
inline constexpr const char* AllGameTime = "pref_game_timer_all_game_time";

// texts
inline constexpr const char* Guid = "Guid";
inline constexpr const char* LevelUpgradeData = "LevelUpgradeDataKey";
inline constexpr const char* FastChangingData = "FastChangingDataKey";
inline constexpr const char* LevelCompletionData = "GS_LevelCompletionData";
inline constexpr const char* HardValue = "GS_ApplovinGUID";
inline constexpr const char* HardHash = "GS_ApplovinUserId";
inline constexpr const char* TicketStatuses = "GS_TicketStatuses";
inline constexpr const char* SlowlyChangingData = "SlowlyChangingDataKey";
inline constexpr const char* SelectedLanguage = "SLP_Lang";
inline constexpr const char* GameExitTime = "MAT_GameExitTime";
inline constexpr const char* FirstSessionDateTime = "MG_FirstSessionDateTime";
inline constexpr const char* RewardedStarsLevel = "RewardedStarsLevel"; // with the suffix of the kind of park
inline constexpr const char* LevelExitTimePrefix = "MAT_LevelExitTime_";

// double-precision numbers, kept as texts
inline constexpr const char* InvestCoins = "GS_InvestCoins";

// of this device
inline constexpr const char* IsAuthorized = "Is_authorized";
inline constexpr const char* CloudDeviceID = "CloudDeviceID";
inline constexpr const char* CloudAccountID = "CloudAccountID";
inline constexpr const char* LastCloudTimestamp = "LastCloudTimestamp";
inline constexpr const char* AttrNetwork = "AttrNetwork";
inline constexpr const char* AttrCampaign = "AttrCampaign";
inline constexpr const char* AttrCreative = "AttrCreative";
inline constexpr const char* AttrAttempts = "AttrAttempts";

} // namespace PrefKeys
