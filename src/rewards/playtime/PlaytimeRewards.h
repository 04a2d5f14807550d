#pragma once
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "rewards/daily/DailyGift.h"

class Application;
class Clock;
class PrefsManager;
class Templates;
struct RewardEvents;

struct PlaytimeReward {
    int _time = 0; // seconds of play that have to be over
    DailyGift _gift;
};
BOOST_DESCRIBE_STRUCT(PlaytimeReward, (), (_time, _gift))

// Rewards for playing on. A short break keeps the time of play and what was taken; after a longer one all begins anew.
class PlaytimeRewards : public Component {
public:
    static constexpr double LongBreak = 5 * 60; // seconds

    void Construct(Application& application, Templates& templates);
    static constexpr auto Inject = &PlaytimeRewards::Construct;
    void Start() override;
    void OnDestroy() override;

    const Reactive<float>& PlayTime() const { return _playTime; }                   // seconds
    const Reactive<int>& LastRewardIndex() const { return _lastRewardIndex; }       // taken; -1: none
    const Reactive<int>& CurrentRewardIndex() const { return _currentRewardIndex; } // reached; -1: none
    const Reactive<bool>& RewardAvailable() const { return _rewardAvailable.Value(); }
    int UnclaimedAmount() const;
    double SecondsToNext() const; // of play; infinite once all are reached
    const std::vector<PlaytimeReward>& Rewards() const { return _rewards; }
    float LastTime() const { return static_cast<float>(_rewards.back()._time); }

    // Gives the next one so many times, the icons flying from there. False when none was reached.
    bool Collect(int multiplier, const Object* from = nullptr);
    // Twice the one for which an ad was asked: so long a break during that may have begun all anew.
    void CollectForAd(int index, const Object* from);

private:
    void Give(int index, int multiplier, const Object* from);
    Task<> Count();
    void SetPlayTime();
    void SaveTimer() const;
    int GetCurrentRewardIndex(float playTime) const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const Clock& clock;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    std::vector<PlaytimeReward> _rewards; // assets/config/PlaytimeRewards.json
    Reactive<float> _playTime{0};
    Reactive<int> _lastRewardIndex{-1}, _currentRewardIndex{-1};
    Derived<bool> _rewardAvailable{[](int last, int current) { return last < current; }, _lastRewardIndex,
                                   _currentRewardIndex};
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(PlaytimeRewards, (), ())
