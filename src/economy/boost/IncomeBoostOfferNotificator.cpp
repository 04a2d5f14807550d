/*
 * Shows a promised reward for a few seconds and gives it if a boost starts or grows meanwhile. Two
 * paths lead to ShowNotificator: a repeating task while no boost runs, and Update in the last
 * seconds of one that does. It takes the next usable entry of the remote list, turns it into
 * _cachedReward and starts the task that hides it again. _cachedReward is the state they share:
 * while it is set, a promise stands, and both giving and hiding end with it cleared. The place in
 * the list is saved, so the next session goes on from there.
 */
#include "economy/boost/IncomeBoostOfferNotificator.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/algorithm/string/split.hpp>
#include <charconv>

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/stats/GameStats.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/income/MIncome.h"
#include "engine/content/Services.h"
#include "engine/widgets/Button.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "park/levels/MGame.h"
#include "rewards/GemPromise.h"
#include "rewards/Reward.h"
#include "rewards/boxes/ChestReward.h"
#include "saves/PrefKey.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

namespace RemoteKeys {
static const RemoteKey<double> IncomeOfferNotificationActivationDelay{"income_offer_notification_activation_delay"};
static const RemoteKey<std::string> IncomeOfferNotificationRewards{"income_offer_notification_rewards"};
static const RemoteKey<bool> UseIncomeOfferNotificator{"use_income_offer_notificator"};
} // namespace RemoteKeys

static const ServiceKind<IncomeBoostOfferNotificator> incomeBoostOfferNotificatorKind;

namespace PrefKeys {
static const PrefKey<int> BoostRewardIndex{"IBON_RewardIndex"};
}

// Defined here because the header only declares Reward, and a unique_ptr needs the whole type to
// delete it.
IncomeBoostOfferNotificator::IncomeBoostOfferNotificator() = default;
IncomeBoostOfferNotificator::~IncomeBoostOfferNotificator() = default;

void IncomeBoostOfferNotificator::Wake() {
    const auto& allInclusive = _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>();
    if (!_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseIncomeOfferNotificator) || allInclusive.Activated())
        return SetEnabled(false);
    // Cancels the waiting task as well as the subscriptions, or it would go on promising after the
    // purchase.
    _lifetime.Add(allInclusive.UnitActivated.SubscribeOnce([this] { // its boost is free from now on
        _offering.Cancel();
        HideNotificator();
        _lifetime.Clear();
        SetEnabled(false);
    }));
    const std::string rewards = _needs->mRemoteConfig.GetStringValue(RemoteKeys::IncomeOfferNotificationRewards);
    boost::split(_split, rewards, [](char letter) { return letter == ','; });
    IncomeBoostOffer& offer = _needs->incomeBoostOffer; // awake already, and perhaps running
    _lifetime.Add(offer.OfferStatusChanged.Subscribe([this](bool isRunning) { OnOfferStatusChanged(isRunning); }));
    _lifetime.Add(offer.OfferTimeIncreased.Subscribe([this] { OnOfferTimeIncreased(); }));
    // No status signal need come at the start, so the first wait is set here: 2 minutes make 120
    // seconds. In the first session the offers begin only after a boost has ended.
    if (_needs->gameStats.SessionNumber() > 1) OfferFrom(static_cast<double>(_afterStartTimeoutMinutes) * 60);
}

void IncomeBoostOfferNotificator::Update() {
    const float left = _needs->incomeBoostOffer.TimeRemaining();
    if (_shownPerActivation || left <= 0 || left >= _beforeEndTime || !_needs->mGame.CurrentLevel.Get()) return;
    // Set before the attempt, so that an entry that fails isn't followed by another one in every
    // frame.
    _shownPerActivation = true;
    ShowNotificator();
}

// An end leaves a standing promise alone. GetOffer can raise false just before true, and hiding
// here would lose the reward that the true is about to give.
void IncomeBoostOfferNotificator::OnOfferStatusChanged(bool isRunning) {
    if (isRunning) {
        GrantReward();
        _offering.Cancel();
    } else {
        _shownPerActivation = false;
        OfferFrom(DelayBetween());
    }
}

void IncomeBoostOfferNotificator::OnOfferTimeIncreased() {
    GrantReward();
    // The longer boost has a new end, which may bring a promise of its own.
    _shownPerActivation = false;
}

double IncomeBoostOfferNotificator::DelayBetween() const {
    return _needs->mRemoteConfig.GetDoubleValue(RemoteKeys::IncomeOfferNotificationActivationDelay) * 60;
}

void IncomeBoostOfferNotificator::OfferFrom(double seconds) {
    // Only one task may wait at a time; a new start replaces the old wait.
    _offering.Cancel();
    _offering = CancelSource(In().life.Token());
    In().tasks.Start("something more with the boost", _offering.Token(), KeepOffering(seconds));
}

Task<> IncomeBoostOfferNotificator::KeepOffering(double firstAfter) {
    co_await Seconds{firstAfter};
    // Asked once, after the first wait. If the button hasn't been shown by then, the task ends,
    // and only another OfferFrom starts it again.
    if (!_needs->incomeBoostOffer.WasShownYet()) co_return;
    for (;;) {
        ShowNotificator();
        // At least a second, or a remote delay of 0 would leave the loop without a real pause.
        co_await Seconds{std::max(DelayBetween(), 1.)};
    }
}

void IncomeBoostOfferNotificator::ShowNotificator() {
    // Returns before TakeEntry, so a boost with plenty of time left uses up no entry. Without a
    // boost the time is -1 and passes.
    if (_needs->incomeBoostOffer.TimeRemaining() > _beforeEndTime) return;
    const std::optional<std::string> entry = TakeEntry();
    if (!entry || !Promise(*entry)) return;
    // A promise that follows another gets its full time on the screen, not the rest of the earlier
    // one's.
    _hiding.Cancel();
    _hiding = CancelSource(In().life.Token());
    In().tasks.Start("hide the promise", _hiding.Token(), HideLater());
}

Task<> IncomeBoostOfferNotificator::HideLater() {
    co_await Seconds{_onScreenTime};
    co_await Until{[this] { return !TakenBy || TakenBy->_isInteractable; }};
    HideNotificator();
}

void IncomeBoostOfferNotificator::HideNotificator() {
    // With nothing promised, Hidden isn't raised.
    if (!std::exchange(_cachedReward, nullptr)) return;
    _hiding.Cancel();
    Hidden.Raise();
}

void IncomeBoostOfferNotificator::GrantReward() {
    // Has to come before the hiding, which destroys the reward.
    if (_cachedReward) _cachedReward->Give(_needs->rewardEvents, RewardsFlyFrom.Get(), {});
    HideNotificator();
}

// The next one in the list that can be given. Tickets never are, and boxes only once they are sold.
std::optional<std::string> IncomeBoostOfferNotificator::TakeEntry() {
    // A negative index would turn into a huge one when cast to size_t.
    int index = std::max(_needs->prefsManager.GetInt(PrefKeys::BoostRewardIndex), 0);
    for (std::size_t i = 0; i < _split.size(); ++i) {
        // The saved index keeps growing and the remainder finds the entry: with 3 entries, 4 means
        // the second one, and 5 is saved. Each entry is tried once at most; if none will do, the
        // index stays as it was.
        const std::string& entry = _split[static_cast<std::size_t>(index) % _split.size()];
        index = index == std::numeric_limits<int>::max() ? 0 : index + 1;
        if (entry.starts_with('t')) continue;
        if (entry.starts_with('b') && !_needs->prefsManager.HasKey(PrefKeys::ChestsActivated)) continue;
        _needs->prefsManager.SetInt(PrefKeys::BoostRewardIndex, index);
        return entry;
    }
    return {};
}

// False: it can't be read, or is too little.
bool IncomeBoostOfferNotificator::Promise(const std::string& entry) {
    const char* end = entry.data() + entry.size();
    int amount = 0;
    // The number has to reach the end of the entry: "g15" is read, "g" and "g15x" aren't. One too
    // big for an int leaves amount at 0 and fails as well.
    const bool isRead = entry.size() > 1 && std::from_chars(entry.data() + 1, end, amount).ptr == end && amount > 0;
    const std::string letter = entry.substr(0, 1);
    // Lets go of the old reward before another one takes its place.
    _following = {};
    if (isRead && letter == "g") {
        _cachedReward = std::make_unique<GemsReward>(amount, GemRewardSource::income_booster_notificator);
        _following = _needs->gemPromise.Follow(*_cachedReward, [this](const std::string& gems) { Amount.Set(gems); });
    } else if (isRead && letter == "b" && amount <= ChestReward::MostFromRemote) {
        _cachedReward =
            std::make_unique<ChestReward>(amount, LootBoxType::small, LootBoxSource::income_booster_notificator);
        Amount.Set(std::to_string(amount));
    } else if (isRead && letter == "m") {
        const double money = MoneyOf(amount);
        // Turned down without an error: the entry is right, but the income is still too low for
        // it.
        if (money < 1) return false;
        _cachedReward = std::make_unique<MoneyReward>(money);
        Amount.Set(_cachedReward->Description());
    } else {
        spdlog::error("Error while parsing notificator rewards - not showing");
        return false;
    }
    const auto icon = _rewardIcons.find(letter);
    Promised.Raise(icon == _rewardIcons.end() ? "" : icon->second.name);
    return true;
}

double IncomeBoostOfferNotificator::MoneyOf(int percent) const {
    const MRemoteConfig& remotes = _needs->mRemoteConfig;
    // At 20 a second, with 600 from the remote table, "m50" gives 20 * 600 * 50 / 100 = 6000. The
    // product is a double before it is divided, so small percentages aren't cut to 0.
    const double money = _needs->mIncome.GetIncomePerSecond() *
                         remotes.GetDoubleValue(RemoteKeys::InvestorRewardSecondsAmount) * percent / 100;
    const bool hasBoost = remotes.GetBooleanValue(RemoteKeys::FixedInvestorBug); // in the income already
    return hasBoost ? money : money * static_cast<double>(_needs->incomeBoosts.AdBoost.Get());
}
