#include "analytics/milestones/AnalyticalRewardCounter.h"

#include <algorithm>
#include <array>

#include "analytics/events/AdEvents.h"
#include "engine/content/Services.h"
#include "monetisation/ads/MAds.h"
#include "saves/PrefKey.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

static const ServiceKind<AnalyticalRewardCounter> analyticalRewardCounterKind;

static const PrefKey<int> SeenRewardAmountKey{"AnalyticalRewardCounter_SeenRewardAmount"};
static constexpr std::array Milestones{30, 40, 50};

void AnalyticalRewardCounter::Construct(MAds& mAds) {
    _firstDateTime = LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::FirstSessionDateTime);
    _lifetime.Add(mAds.RewardFinished.Subscribe([this](bool isTicketUsed) {
        if (!isTicketUsed) OnRewardSeen();
    }));
}

void AnalyticalRewardCounter::OnRewardSeen() const {
    const auto since = _needs->clock.Now() - _firstDateTime;
    if (since < since.zero() || since > MaxHoursAmount) return;
    const int amount = _needs->prefsManager.GetInt(SeenRewardAmountKey) + 1;
    _needs->prefsManager.SetInt(SeenRewardAmountKey, amount);
    if (std::ranges::count(Milestones, amount) > 0) _needs->adEvents.OnSomeRewardAmountSeen(amount);
}
