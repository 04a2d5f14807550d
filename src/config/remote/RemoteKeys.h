/*
 * Each constant here enters its name and type in DeclaredRemoteKeys when it is constructed, and
 * the content document must then hold a value for it. They are inline, so all sources that include
 * them share one object and the key is entered once. The type is part of the key, so a getter of
 * another type doesn't compile.
 */
#pragma once
#include "config/remote/RemoteKey.h"

// Remote values that several features read; any other is declared where it is used.
namespace RemoteKeys {
// MRemoteConfig saves this number to the prefs if none is there yet, and later updates leave the
// saved one alone.
inline const RemoteKey<int> AbTest{"ab_test"};
inline const RemoteKey<bool> FixedInvestorBug{"fixed_investor_bug"};
inline const RemoteKey<double> InvestorRewardSecondsAmount{"investor_reward_seconds_amount"};
inline const RemoteKey<bool> MoreAdsForGoogle{"more_ads_for_google"};
inline const RemoteKey<bool> MoreInters{"more_inters"};
inline const RemoteKey<bool> MuchMoreInters{"much_more_inters"};
inline const RemoteKey<bool> UseAssistant{"use_assistant"};
inline const RemoteKey<bool> UseEasierLevelUpgradeBalanceToFirst{"use_easier_level_upgrade_balance_to_first"};
inline const RemoteKey<bool> UseFtueNewQuests{"use_ftue_new_quests"};
inline const RemoteKey<bool> UseInvestorBubble{"use_investor_bubble"};
inline const RemoteKey<bool> UseLevelQuests{"use_level_quests"};
inline const RemoteKey<bool> UseLocale{"use_locale"};
inline const RemoteKey<bool> UseNewFormula{"use_new_formula"};
inline const RemoteKey<bool> UseNewMap{"use_new_map"};
inline const RemoteKey<bool> UseShortLevelUpgradeBalanceToSecond{"use_short_level_upgrade_balance_to_second"};
inline const RemoteKey<bool> UseTickets{"use_tickets"};
inline const RemoteKey<bool> UseTravelBox{"use_travel_box"};
} // namespace RemoteKeys
