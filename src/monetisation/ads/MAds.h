#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "monetisation/ads/AdViewType.h"

class Clock;
class GameStats;
class IAdService;
class MAnalytics;
class PrefsManager;
class Scenes;
struct AdInformation;

// The one owner of ads: keeps one loaded, shows it when the player asks, and answers once whether it was earned. The
// time of the game stands still meanwhile.
class MAds {
public:
    Signal<> RewardReceived;   // by watching an ad
    Signal<> RewardedTicketed; // by a ticket instead

    void Initialize(); // once the remote values are there

    bool IsRewardedAdReady() const;
    void ShowRewardedAd(std::string place, AdViewType type, std::function<void(bool isEarned)> rewardCallback);
    void PayWithTicket(const std::string& place, AdViewType type,
                       const std::function<void(bool isEarned)>& rewardCallback);
    void RegisterAdTicket() { RewardedTicketed.Raise(); }

private:
    Task<> LazyAdsLoading();
    Task<> LoadRewardedAfter(double seconds);
    void Start(const char* name, Task<> task) const;
    void OnLoadFailed();
    void OnReceived(const AdInformation& ad);
    void OnHidden(const AdInformation& ad);
    void OnDisplayFailed(const AdInformation& ad);
    void Answer(bool isEarned);

    friend Container;
    struct Needs {
        IAdService& iAdService;
        Scenes& scenes;
        Clock& clock;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        MAnalytics& mAnalytics;
    };
    Given<Needs> _needs;
    std::function<void(bool)> _rewardedEnded;       // who waits for an answer
    std::map<std::string, AdViewType> _adViewTypes; // by placement
    int _rewardRetryAttempt = 0;
    Subscriptions _lifetime;
};
