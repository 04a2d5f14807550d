/*
 * Reads the perks from content, restores their levels and sells further ones for gems. A purchase
 * checks the balance, raises the level and takes the gems together, then reports both and may
 * offer another level for an ad. Whoever shows that offer answers through GiveOneMore, which
 * raises the level without payment. Both ways go through AddLevel, so listeners to Bought hear of
 * each new level.
 */
#include "economy/buffs/GlobalBuffMediator.h"

#include <algorithm>

#include "analytics/events/EconomyEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "core/script/Answers.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace RemoteKeys {
static const RemoteKey<bool> UseVaultRewardUpgrade{"use_vault_reward_upgrade"};
static const RemoteKey<bool> VaultRewardUpgradeAllowTickets{"vault_reward_upgrade_allow_tickets"};
static const RemoteKey<int> VaultRewardUpgradeFrequency{"vault_reward_upgrade_frequency"};
} // namespace RemoteKeys

namespace PrefKeys {
static const PrefKey<int> GlobalBuffButtonIsUnlocked{"global_buff_button_is_unlocked"};
}

static const ServiceKind<GlobalBuffMediator> globalBuffMediatorKind;
static const AnswerOf<GlobalBuffMediator> perkLevelsLeftAnswer("perkLevelsLeft", &GlobalBuffMediator::LevelsLeft);

void GlobalBuffMediator::Construct(Templates& templates) {
    templates.ReadInto(_lists, "config/Perks");
    // Only after the lists are read, since a saved level is an index into them.
    for (const auto& buff : _lists) buff->Load(_needs->prefsManager, _needs->globalBuffStats);
}

bool GlobalBuffMediator::AreUnlocked() const {
    return _needs->prefsManager.GetInt(PrefKeys::GlobalBuffButtonIsUnlocked) != 0;
}

void GlobalBuffMediator::Unlock() { _needs->prefsManager.SetInt(PrefKeys::GlobalBuffButtonIsUnlocked, 1); }

bool GlobalBuffMediator::CanPayAny(int gems) const {
    // Without the check of IsMax(), a finished perk would seem payable with any balance, because
    // its next cost is 0.
    return std::ranges::any_of(_lists, [gems](const auto& buff) { return !buff->IsMax() && buff->NextCost() <= gems; });
}

int GlobalBuffMediator::LevelsLeft() const {
    int left = 0;
    // The first level is no purchase: five levels at index 1 leave 5 - 1 - 1 = 3.
    for (const auto& buff : _lists)
        left += static_cast<int>(buff->_list.size()) - 1 - buff->CurrentAchievedIndex().Get();
    return left;
}

bool GlobalBuffMediator::Buy(GlobalBuffList& buff) {
    if (buff.IsMax()) return false;
    // Taken before the level rises; afterwards NextCost() would be the price of the level after
    // it.
    const int cost = buff.NextCost();
    if (_needs->gameStats.HardBalance().Get() < cost) {
        GemsMissing.Raise(cost);
        return false;
    }
    {
        const PrefsManager::Batch together(_needs->prefsManager); // the level, and the gems that it costs
        AddLevel(buff);
        _needs->gameStats.RegisterHardTransaction(-cost);
    }
    const std::string kind = buff.Kind();
    // Already the new level: the first purchase of a perk reports 1.
    const int level = buff.CurrentAchievedIndex().Get();
    _needs->economyEvents.OnGlobalBuffBought(kind, level);
    _needs->economyEvents.OnGemsPayment("buffs", cost, kind, kind + std::to_string(level), 0);
    OfferOneMore(buff);
    return true;
}

void GlobalBuffMediator::AddLevel(GlobalBuffList& buff) {
    buff.Rise(_needs->prefsManager, _needs->globalBuffStats);
    _needs->globalBuffStats.Bought.Raise();
}

// Every few purchases, and never to who could pay the ad with a ticket, unless that is allowed.
void GlobalBuffMediator::OfferOneMore(GlobalBuffList& buff) {
    const MRemoteConfig& remotes = _needs->mRemoteConfig;
    const int frequency = remotes.GetIntValue(RemoteKeys::VaultRewardUpgradeFrequency);
    // A frequency below 1 turns offers off, which also keeps the modulo below from dividing by
    // zero. Purchases that end here aren't counted.
    if (!remotes.GetBooleanValue(RemoteKeys::UseVaultRewardUpgrade) || frequency < 1 || buff.IsMax()) return;
    // With a frequency of 3, the third purchase offers. If a ticket prevents that, the count goes
    // back to 2, so the next purchase makes it 3 again.
    if (++_oneMoreLevelTimer % frequency != 0) return;
    const bool hasTicket = _needs->gameStats.TicketsBalance().Get() > 0;
    if (hasTicket && !remotes.GetBooleanValue(RemoteKeys::VaultRewardUpgradeAllowTickets))
        --_oneMoreLevelTimer; // the next purchase tries again
    else
        OneMoreLevelOffered.Raise(&buff);
}

void GlobalBuffMediator::GiveOneMore(GlobalBuffList& buff) {
    // The offer may be answered after the perk has reached its last level.
    if (buff.IsMax()) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    AddLevel(buff);
    _needs->economyEvents.OnGlobalBuffBought(buff.Kind(), buff.CurrentAchievedIndex().Get());
    // Starts a full round again. An offer that isn't taken leaves the count as it is, so 3 goes on
    // to 6.
    _oneMoreLevelTimer = 0;
}
