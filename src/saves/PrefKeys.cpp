#include "saves/PrefKeys.h"

#include <algorithm>
#include <span>

#include "saves/PrefKey.h"

namespace {

namespace K = PrefKeys;

// Those of PrefKeys.h, and what other versions of the game and the developers' program have saved, so that it isn't
// lost on the way through this one. All others are declared where they are used.
constexpr const char* Ints[] = {"Test_cloud_key",
                                "milestone_tutotial_is_ended",
                                K::GameStartIsEnded,
                                K::PlayerFirstSession,
                                K::FirstRewardShown,
                                K::FirstSession,
                                K::AbTestNumber,
                                K::LevelNumber,
                                K::RewardedStarsLevel,
                                K::SessionNumber,
                                K::BusinessBooks,
                                K::GoldenDust,
                                K::Tickets,
                                K::UpgradeMenuTutorialArrowClosed,
                                K::UpgradeMenuTutorialArrowShown,
                                "PrefCachedStarsAmount",
                                "pref_milestone_rank_panel_was_animated",
                                K::IsLevelUpScreenClosed,
                                K::ChestsActivated,
                                K::PushableTutorialShown,
                                K::PromoCodeUsedPrefix,
                                "CB_Visit_",
                                "IceCreamUpgradingTutorial1",
                                "IceCreamUpgradingTutorial2",
                                "UseCalendarDebug",
                                K::UseCalendarV1Config,
                                "DebugUseMetaKey",
                                "UseBrokenCheck",
                                "UseAssistantDEbug",
                                K::LastAdditionalKeyType,
                                "CandyShopWheelKeyAmount",
                                "UseMapDebug",
                                "UseFTUEQuestsDebug"};

constexpr const char* Floats[] = {K::TimeInGame, K::BundleVersion, K::AllGameTime};

constexpr const char* Strings[] = {"pref_global_buff_key_InvestmentPromotionBuffList",
                                   "pref_global_buff_key_PromotionDurationBuffList",
                                   K::Guid,
                                   K::LevelUpgradeData,
                                   K::FastChangingData,
                                   K::LevelCompletionData,
                                   K::HardValue,
                                   K::HardHash,
                                   K::TicketStatuses,
                                   K::SlowlyChangingData,
                                   K::SelectedLanguage,
                                   "pref_enter_game_time_m_timer",
                                   K::GameExitTime,
                                   K::FirstSessionDateTime,
                                   K::LevelExitTimePrefix,
                                   "meta_tutorial_logger_saved_time",
                                   "CandyShopQuest",
                                   "fake_leader_board_data_map",
                                   "fake_leader_board_player_data_map"};

constexpr const char* Doubles[] = {K::InvestCoins};

template <class T>
std::vector<const char*> All(std::span<const char* const> listed) {
    std::vector<const char*> all(listed.begin(), listed.end());
    for (const std::string_view key : PrefKey<T>::Declared())
        if (std::ranges::count(all, key) == 0) all.push_back(key.data());
    return all;
}

} // namespace

std::vector<const char*> PrefKeys::IntKeys() { return All<int>(Ints); }
std::vector<const char*> PrefKeys::FloatKeys() { return All<float>(Floats); }
std::vector<const char*> PrefKeys::StringKeys() { return All<std::string>(Strings); }
std::vector<const char*> PrefKeys::DoubleKeys() { return All<double>(Doubles); }

const char* PrefKeys::TypeOf(std::string_view key) {
    const auto isIn = [key](const std::vector<const char*>& keys) { return std::ranges::count(keys, key) > 0; };
    if (isIn(IntKeys()) || key == IsAuthorized) return "int"; // the login stays on its device
    if (isIn(FloatKeys())) return "float";
    return isIn(DoubleKeys()) ? "double" : "string";
}
