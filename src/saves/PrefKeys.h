#pragma once
#include <string_view>

// The key text of everything that is saved. The texts stand in players' files: they stay as they are, odd spellings
// included. A prefix is completed by its feature with an id or a name.
struct PrefKeys {
    static const char* TypeOf(std::string_view key); // "int", "float" or "string", also for other keys

    // whole numbers
    static constexpr const char* BallsTotalTaps = "DOS_TotalTaps";
    static constexpr const char* LevelUpgradeTutorialForceCompleted = "Pref_Level_Upgrade_Tutorial_Force_Completed";
    static constexpr const char* GameStartIsEnded = "Pref_Is_Ended";
    static constexpr const char* HasPackedShown = "has_packed_shown";
    static constexpr const char* PlayerFirstSession = "PlayerFistSession";
    static constexpr const char* FirstRewardShown = "first_reward_shown";
    static constexpr const char* SoundEnabled = "MA_SoundEnabled";
    static constexpr const char* MusicEnabled = "MA_MusicEnabled";
    static constexpr const char* FirstSession = "MG_FirstSession";
    static constexpr const char* AbTestNumber = "Pref_ab_test_number";
    static constexpr const char* HapticEnabled = "VC_HapticEnabled";
    static constexpr const char* LevelNumber = "GS_LevelNumber";
    static constexpr const char* SessionNumber = "GS_SessionNumber";
    static constexpr const char* BusinessBooks = "GS_BusinesBooks";
    static constexpr const char* GoldenDust = "GoldenDust";
    static constexpr const char* Tickets = "GS_Tickets";
    static constexpr const char* UpgradeMenuTutorialArrowClosed = "UMB_TutorialArrowClosed";
    static constexpr const char* UpgradeMenuTutorialArrowShown = "UMB_TutorialArrowShown";
    static constexpr const char* CountableTutorialArrowAmount = "CTA_Amount";
    static constexpr const char* IsLevelUpScreenClosed = "is_level_up_screen_closed";
    static constexpr const char* PushableTutorialShown = "PushableTutorialShown";
    static constexpr const char* PromoCodeUsedPrefix = "PROMO_CODE_USED_";
    static constexpr const char* CommunityVisitPrefix = "CB_Visit_";
    static constexpr const char* LastAdditionalKeyType = "LastAdditionalKeyType";

    // single-precision numbers
    static constexpr const char* BundleVersion = "BundleVersion";
    static constexpr const char* AllGameTime = "pref_game_timer_all_game_time";

    // texts
    static constexpr const char* Guid = "Guid";
    static constexpr const char* LevelUpgradeData = "LevelUpgradeDataKey";
    static constexpr const char* FastChangingData = "FastChangingDataKey";
    static constexpr const char* LevelCompletionData = "GS_LevelCompletionData";
    static constexpr const char* HardValue = "GS_ApplovinGUID";
    static constexpr const char* HardHash = "GS_ApplovinUserId";
    static constexpr const char* TicketStatuses = "GS_TicketStatuses";
    static constexpr const char* SlowlyChangingData = "SlowlyChangingDataKey";
    static constexpr const char* SelectedLanguage = "SLP_Lang";
    static constexpr const char* GameExitTime = "MAT_GameExitTime";
    static constexpr const char* FirstSessionDateTime = "MG_FirstSessionDateTime";
    static constexpr const char* LevelExitTimePrefix = "MAT_LevelExitTime_";
    static constexpr const char* CandyShopDifficulty = "CandyShopDifficulty";

    // double-precision numbers, kept as texts
    static constexpr const char* InvestCoins = "GS_InvestCoins";

    // of this device
    static constexpr const char* IsAuthorized = "Is_authorized";
    static constexpr const char* AttrNetwork = "AttrNetwork";
    static constexpr const char* AttrCampaign = "AttrCampaign";
    static constexpr const char* AttrCreative = "AttrCreative";
    static constexpr const char* AttrAttempts = "AttrAttempts";
};
