#include "assistant/invites/AssistantOfflineChecker.h"

#include <algorithm>
#include <cmath>

#include "assistant/visits/AssistantConfig.h"
#include "engine/content/Services.h"
#include "outfits/inventory/MInventory.h"
#include "rewards/Reward.h"
#include "saves/PrefKey.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/time/MAfkTimer.h"
#include "saves/time/SavedTimes.h"

static const ServiceKind<AssistantOfflineChecker> assistantOfflineCheckerKind;

namespace PrefKeys {
static const PrefKey<int> InvitesWait{"AssistantInvitesWait"}; // 1 while the saved time is owed as letters
}

static const PrefKey<std::string> OfflineData{"AssistandOfflineData"}; // spelled so in players' files

struct OfflineCallsData {
    float HeadAdditionalTime = 0, BodyAdditionalTime = 0, LegsAdditionalTime = 0;
};
BOOST_DESCRIBE_STRUCT(OfflineCallsData, (), (HeadAdditionalTime, BodyAdditionalTime, LegsAdditionalTime))

AssistantOfflineChecker::Seconds AssistantOfflineChecker::Load() const {
    OfflineCallsData saved;
    LoadRecord(_needs->prefsManager, OfflineData, saved);
    Seconds carried{saved.HeadAdditionalTime, saved.BodyAdditionalTime, saved.LegsAdditionalTime};
    for (float& seconds : carried)
        if (!(seconds >= 0 && std::isfinite(seconds))) seconds = 0;
    return carried;
}

// Together with the end of the time away: a game that is killed now doesn't count that again.
void AssistantOfflineChecker::Save(const Seconds& carried, bool areOwed) const {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(PrefKeys::InvitesWait, areOwed);
    SaveRecord(_needs->prefsManager, OfflineData, OfflineCallsData{carried[0], carried[1], carried[2]});
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::GameExitTime);
}

AssistantOfflineChecker::Invites AssistantOfflineChecker::CheckOfflineCalls() {
    if (std::exchange(_checkedThisSession, true)) return _owed;
    const AssistantConfig& config = _needs->assistantConfig;
    const float measured = _needs->mAfkTimer.GetOfflineTime();
    const float away = measured >= config.MinimalOfflineTime ? measured : 0;
    const bool doWait = _needs->prefsManager.GetInt(PrefKeys::InvitesWait) == 1;
    if (away == 0 && !doWait) return _owed;
    Seconds whole = Load();
    _afterwards = whole;
    for (const auto& item : _needs->mInventory.WornItems()) {
        const auto part = static_cast<std::size_t>(item->BodyPart());
        whole[part] += away;
        const Outcome outcome = ProcessDate(whole[part], item->Rarity());
        _afterwards[part] = outcome.additionalTimeLeft;
        _owed.calls += outcome.calls;
        if (outcome.calls > 0) _owed.afkTime = std::max(_owed.afkTime, away > 0 ? away : whole[part]);
    }
    _owed.calls = std::min(_owed.calls, config.CallsCap);
    if (away > 0) Save(_owed.calls > 0 ? whole : _afterwards, _owed.calls > 0);
    return _owed;
}

AssistantOfflineChecker::Outcome AssistantOfflineChecker::ProcessDate(float timeElapsed, OutfitRarity rarity) const {
    const AssistantConfig& config = _needs->assistantConfig;
    const float each = config.RarityCallSeconds.at(rarity);
    if (timeElapsed > config.TimeCap) return {static_cast<int>(config.TimeCap / each), 0};
    const int calls = static_cast<int>(timeElapsed / each);
    return {calls, timeElapsed - each * static_cast<float>(calls)};
}

void AssistantOfflineChecker::Collect(const Object* from) {
    const Invites paid = std::exchange(_owed, {});
    if (paid.calls == 0) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    Save(_afterwards, false);
    GemsReward(paid.calls, GemRewardSource::assistant_invites).Give(_needs->rewardEvents, from, {});
}

void AssistantOfflineChecker::Drop() {
    CheckOfflineCalls();
    if (std::exchange(_owed, {}).calls > 0) Save(_afterwards, false);
}
