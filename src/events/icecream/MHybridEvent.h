#pragma once
#include <memory>
#include <utility>
#include <vector>

#include "events/announcing/LeftRewards.h"
#include "events/icecream/HEExchange.h"
#include "events/icecream/HESoftShop.h"
#include "events/icecream/HybridEventConfig.h"
#include "events/icecream/HybridEventProgress.h"
#include "events/periods/MGameEvent.h"

class BuildingInfo;
class EconomyEvents;
class GemPromise;
class LiveEvents;
class MRemoteConfig;
class MUI;
class Purchases;
struct PurchaseOccasion;

// The ice-cream days: each new star of a building brings ice cream. Served at a stand of their own it lets that grow,
// step by step, and each step gives something.
class MHybridEvent : public MGameEvent {
public:
    using Super = MGameEvent;
    using Icons = std::vector<const Object*>; // where each reward of a step shows, and flies from

    Reactive<bool> IsLookedAt; // its stand: the event doesn't end while the player is there
    Signal<const BuildingInfo*, int> StationRewardProvided; // ice cream for a star
    Signal<> Converted;                                     // somebody was served
    Signal<int> RewardApplied;                              // of the step with that index

    void Construct(const MRemoteConfig& remotes, Purchases& purchases, const MUI& ui);
    static constexpr auto Inject = &MHybridEvent::Construct;
    ConcreteCalendarEventType Type() const override { return ConcreteCalendarEventType::IceCream; }
    void InvokeModulesAwake() override { Timer().OnAwake(); }

    const HybridEventConfig& Config() const { return _needs->hybridEventConfig; }
    HybridEventProgress& Progress() { return *_progress; }
    HESoftShop& SoftShop() { return *_softShop; }
    HEExchange& Exchange() { return *_exchange; }
    bool IsActive() const { return _progress->IsActive().Get(); }

    struct Result {
        int reached = 0; // steps
        LeftRewards left;
        BOOST_DESCRIBE_CLASS(Result, (), (reached, left), (), ())
    };
    Result LastResult() const; // of the event that ended last

    void AddIceCream(int amount);        // after the event's end it is for the next one, too
    bool Convert();                      // serves
    bool Claim(const Icons& icons = {}); // the next step, when it is reached and free
    bool CanClaim() const;

private:
    void FollowStars();
    void OnStateChanged(ChallengeEventState state);
    void ProvideReward(const BuildingInfo& building);
    void GiveBought(int step, const PurchaseOccasion& occasion);
    void Complete(int step);
    void GiveLeft();

    friend Container;
    struct Needs {
        const HybridEventConfig& hybridEventConfig;
        PrefsManager& prefsManager;
        const Clock& clock;
        MGame& mGame;
        GameStats& gameStats;
        EconomyEvents& economyEvents;
        LiveEvents& liveEvents;
        RewardEvents& rewardEvents;
        const ShopOfferController& shopOfferController;
        const GemOffersConfig& gemOffersConfig;
        const GemPromise& gemPromise;
    };
    Given<Needs> _needs;
    std::unique_ptr<HybridEventProgress> _progress;
    std::unique_ptr<HESoftShop> _softShop;
    std::unique_ptr<HEExchange> _exchange;
};
BOOST_DESCRIBE_STRUCT(MHybridEvent, (), ())
