#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/frame/CancelToken.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/widgets/drawing/Icon.h"

class Button;
class GameStats;
class GemPromise;
class IncomeBoostOffer;
class IncomeBoosts;
class MGame;
class MIncome;
class MNonConsumables;
class MRemoteConfig;
class PrefsManager;
class Reward;
struct RewardEvents;

// Now and then it promises something more to who takes the income boost at once: from a list, one after the other.
class IncomeBoostOfferNotificator : public Component {
public:
    float _afterStartTimeoutMinutes = 2;
    float _onScreenTime = 10, _beforeEndTime = 10; // seconds: that it stays, and of a boost that are left then
    std::map<std::string, IconName> _rewardIcons;  // by their letter in the list; none: a box

    Signal<std::string> Promised; // its icon
    Reactive<std::string> Amount; // of what is promised now
    Signal<> Hidden;
    Ref<Object> RewardsFlyFrom; // whoever shows it; nobody: they are just there
    Ref<Button> TakenBy;        // a tap in time counts, also while its ticket still flies

    IncomeBoostOfferNotificator();
    ~IncomeBoostOfferNotificator() override;
    void Wake() override;
    void Update() override;

private:
    void OnOfferStatusChanged(bool isRunning);
    void OnOfferTimeIncreased();
    double DelayBetween() const; // seconds, while no boost runs
    void OfferFrom(double seconds);
    Task<> KeepOffering(double firstAfter);
    Task<> HideLater();
    void ShowNotificator();
    void HideNotificator();
    void GrantReward();
    std::optional<std::string> TakeEntry();
    bool Promise(const std::string& entry);
    double MoneyOf(int percent) const;

    friend Container;
    struct Needs {
        IncomeBoostOffer& incomeBoostOffer;
        const MGame& mGame;
        const MIncome& mIncome;
        const IncomeBoosts& incomeBoosts;
        const GemPromise& gemPromise;
        const MNonConsumables& mNonConsumables;
        const MRemoteConfig& mRemoteConfig;
        const GameStats& gameStats;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    std::vector<std::string> _split; // the list
    bool _shownPerActivation = false;
    std::unique_ptr<Reward> _cachedReward; // promised now
    Subscription _following;               // how much it is
    CancelSource _offering, _hiding;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(IncomeBoostOfferNotificator, (),
                      (_afterStartTimeoutMinutes, _onScreenTime, _beforeEndTime, _rewardIcons))
