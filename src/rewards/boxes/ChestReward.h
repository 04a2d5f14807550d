#pragma once
#include <functional>

#include "rewards/Reward.h"
#include "rewards/boxes/LootBoxType.h"

// Boxes that are given, as the rewards of a scene hear of them.
struct LootBoxGrant {
    LootBoxType type = LootBoxType::small;
    int amount = 1;
    LootBoxSource source = LootBoxSource::hard_currency;
    std::string sourceType = {}; // where they were given; empty: nobody said
    bool isIAP = false;          // paid with real money
    int challengeNumber = -1;
    std::function<void()> onComplete = {}; // once the first one was opened
};

// Boxes with surprises. They open as soon as the screen is free for them.
class ChestReward : public Reward {
public:
    struct Events {
        Signal<LootBoxGrant> EventRewardApplied;          // opened straight away
        Signal<LootBoxGrant> EventRewardAppliedImmediate; // kept for later
        Signal<LootBoxGrant> EventRewardReplaced;         // in place of one that was just opened
    };

    static constexpr int MostFromRemote = 100; // whatever a remote text promises: they have to be opened

    LootBoxType _type = LootBoxType::small;
    LootBoxSource _source = LootBoxSource::hard_currency;
    bool _isIAP = false;

    ChestReward() = default;
    ChestReward(int amount, LootBoxType type, LootBoxSource source, bool isIAP = false)
        : _type(type), _source(source), _isIAP(isIAP) {
        _amount = amount;
    }

    virtual bool OpenStraightAway() const { return true; }
    std::string Source() const override;
    std::string Description() const override { return "x" + Reward::Description(); }
    std::string ChallengeDescription() const override { return "<size=50>x</size>" + Reward::Description(); }
    std::string Preview() const override;
    std::unique_ptr<Reward> Copy(double amount) const override;
    void Apply(RewardEvents& events, const Object&, const Occasion& occasion) const override {
        Apply(events, {}, occasion); // nothing flies
    }
    void Apply(RewardEvents& events, std::function<void()> onComplete, const Occasion& occasion) const;
    void ApplyImmediate(RewardEvents& events, const Occasion& occasion) const override;
    void Replace(RewardEvents& events, const Occasion& occasion) const;

private:
    LootBoxGrant Grant(const Occasion& occasion) const;
};
BOOST_DESCRIBE_STRUCT(ChestReward, (Reward), (_type, _source, _isIAP))

// Boxes that wait until the player opens them.
class NonReactiveChestReward : public ChestReward {
public:
    using ChestReward::ChestReward;
    bool OpenStraightAway() const override { return false; }
};
BOOST_DESCRIBE_STRUCT(NonReactiveChestReward, (ChestReward), ())
