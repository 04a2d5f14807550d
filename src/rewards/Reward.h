#pragma once
#include <boost/describe.hpp>
#include <boost/mp11/list.hpp>
#include <memory>
#include <string>

#include "rewards/ICalculatableReward.h"
#include "rewards/RewardEvents.h"

class ContentCheck;

// One thing that the game gives to the player. It stands in content and can be handed over any number of times.
class Reward {
public:
    struct Occasion {
        int multiplier = 1;
        std::string sourceType = {};
        int challengeNumber = -1;
    };

    double _amount = 0;

    virtual ~Reward() = default;
    double Amount() const { return _amount; }
    virtual std::string Source() const = 0; // where it comes from, for reports
    virtual std::string Description() const;
    virtual std::string ChallengeDescription() const { return Description(); } // on the challenge's cards
    virtual std::string Preview() const = 0;                       // its template in assets/widgets/rewards/
    virtual std::unique_ptr<Reward> Copy(double amount) const = 0; // the same, but so much of it

    // Its icons fly from there; without a place it is just there.
    void Give(RewardEvents& events, const Object* from, const Occasion& occasion) const {
        from ? Apply(events, *from, occasion) : ApplyImmediate(events, occasion);
    }
    virtual void Apply(RewardEvents& events, const Object& rewardIcon, const Occasion& occasion) const = 0;
    virtual void ApplyImmediate(RewardEvents& events, const Occasion& occasion) const = 0;

    void CheckSettings(const ContentCheck& check) const;
};
BOOST_DESCRIBE_STRUCT(Reward, (), (_amount))

// Money of the park.
class MoneyReward : public Reward, public ICalculatableReward {
public:
    MoneyReward() = default;
    explicit MoneyReward(double amount) { _amount = amount; }

    std::string Source() const override { return ""; }
    std::string Description() const override;
    std::string Preview() const override { return "Money"; }
    std::unique_ptr<Reward> Copy(double amount) const override { return std::make_unique<MoneyReward>(amount); }
    void SetCalculatedReward(double amount) override { _amount = amount; }
    void Apply(RewardEvents& events, const Object& rewardIcon, const Occasion& occasion) const override;
    void ApplyImmediate(RewardEvents& events, const Occasion& occasion) const override;
};
BOOST_DESCRIBE_STRUCT(MoneyReward, (Reward), ())

// Reports name them as they stand here.
enum class GemRewardSource {
    none,
    set,
    ad_break,
    investor,
    station_upgrade,
    shop,
    daily_reward,
    challenge_event,
    playtime_activity,
    IAP,
    piggy_bank_IAP,
    community_site,
    level_quest,
    promo_code,
    boss_fight,
    tutorial,
    income_booster_notificator,
    welcome_message_popup,
    season_event_main_screen,
    season_event_exchange_shop,
    season_event_shop,
    level_quests_completion,
    cloud_sign_up_reward,
    assistant_invites,
    candy_shop_event
};
BOOST_DESCRIBE_ENUM(GemRewardSource, none, set, ad_break, investor, station_upgrade, shop, daily_reward,
                    challenge_event, playtime_activity, IAP, piggy_bank_IAP, community_site, level_quest, promo_code,
                    boss_fight, tutorial, income_booster_notificator, welcome_message_popup, season_event_main_screen,
                    season_event_exchange_shop, season_event_shop, level_quests_completion, cloud_sign_up_reward,
                    assistant_invites, candy_shop_event)

// A reward in whole pieces: 2.5 become 2, 3.5 become 4.
class WholeReward : public Reward {
public:
    GemRewardSource _source = GemRewardSource::none;

    std::string Source() const override;
    void Apply(RewardEvents& events, const Object& rewardIcon, const Occasion& occasion) const override;
    void ApplyImmediate(RewardEvents& events, const Occasion& occasion) const override;

    static int Whole(double amount);

protected:
    virtual const RewardEvents::Kind& Raised(const RewardEvents& events) const = 0;

private:
    RewardGrant Grant(const Occasion& occasion) const;
};
BOOST_DESCRIBE_STRUCT(WholeReward, (Reward), (_source))

class GemsReward : public WholeReward {
public:
    GemsReward() = default;
    GemsReward(double amount, GemRewardSource source) {
        _amount = amount;
        _source = source;
    }
    std::string Preview() const override { return "Gems"; }
    std::unique_ptr<Reward> Copy(double amount) const override { return std::make_unique<GemsReward>(amount, _source); }

private:
    const RewardEvents::Kind& Raised(const RewardEvents& events) const override { return events.Gems; }
};
BOOST_DESCRIBE_STRUCT(GemsReward, (WholeReward), ())

class TicketsReward : public WholeReward {
public:
    TicketsReward() = default;
    TicketsReward(int amount, GemRewardSource source) {
        _amount = amount;
        _source = source;
    }
    std::string Preview() const override { return "Tickets"; }
    std::unique_ptr<Reward> Copy(double amount) const override {
        return std::make_unique<TicketsReward>(static_cast<int>(amount), _source);
    }

private:
    const RewardEvents::Kind& Raised(const RewardEvents& events) const override { return events.Tickets; }
};
BOOST_DESCRIBE_STRUCT(TicketsReward, (WholeReward), ())
