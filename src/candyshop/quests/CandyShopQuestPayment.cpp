/*
 * Hands out what completed quests still owe: Pay settles one quest, GiveLeft all that Unpaid
 * lists. Both open a batch and then call Give, which sets the quest's paid flag before it grants
 * the achievement and the loot.
 */
#include "candyshop/quests/CandyShopQuestPayment.h"

#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "engine/content/Services.h"
#include "saves/PrefsManager.h"

static const ServiceKind<CandyShopQuestPayment> candyShopQuestPaymentKind;

bool CandyShopQuestPayment::Pay(const CandyShopQuestBase& quest, const Object* from) const {
    const CandyShopQuests& quests = _needs->candyShopQuests;
    if (!quests.IsCompleted(quest) || quests.WasRewardGiven(quest)) return false;
    const PrefsManager::Batch together(_needs->prefsManager);
    Give(quest, from);
    // Done here rather than in Give, so that GiveLeft doesn't renew the balance.
    if (quest._miniGameRewards > 0) _needs->candyMachineBalanceProvider.RenewDefaultBalance();
    return true;
}

void CandyShopQuestPayment::Give(const CandyShopQuestBase& quest, const Object* from) const {
    _needs->candyShopQuests.SetQuestRewardGiven(quest);
    if (quest._achievementReward != AchievementTier::None)
        _needs->candyShopAchievements.GrantAchievement(quest._achievementReward);
    for (const auto& reward : quest._lootRewards) reward->Give(_needs->rewardEvents, from, {});
}

std::vector<const Reward*> CandyShopQuestPayment::GiveLeft() const {
    const PrefsManager::Batch together(_needs->prefsManager);
    std::vector<const Reward*> left;
    // Unpaid returns a list of its own, so marking quests as paid in the loop doesn't disturb it.
    // The rewards collected here still belong to their quests.
    for (const CandyShopQuestBase* quest : _needs->candyShopQuests.Unpaid()) {
        Give(*quest, nullptr);
        for (const auto& reward : quest->_lootRewards) left.push_back(reward.get());
    }
    return left;
}
