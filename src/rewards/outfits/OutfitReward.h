#pragma once
#include <functional>

#include "rewards/Reward.h"
#include "rewards/outfits/OutfitLoot.h"

enum class OutfitRewardSource { // as reports name them
    none,
    starter_pack,
    season_event_main_screen,
    season_event_exchange_shop,
    season_event_shop,
    level_quests_completion,
    item_offer
};
BOOST_DESCRIBE_ENUM(OutfitRewardSource, none, starter_pack, season_event_main_screen, season_event_exchange_shop,
                    season_event_shop, level_quests_completion, item_offer)

struct OutfitGrant {
    const OutfitItemConfig* config = nullptr;
    int amount = 1;
    std::string source = {}, sourceType = {};
    bool showScreen = true;
};

// A piece to wear. However large the amount, it is one.
class BaseOutfitReward : public Reward {
public:
    struct Events {
        Signal<OutfitGrant> EventRewardApplied;          // with its screen
        Signal<OutfitGrant> EventRewardAppliedImmediate; // without one

        // While somebody listens.
        mutable std::function<const OutfitItemConfig*(OutfitRarity)> GetRandomConfig;
        mutable std::function<const OutfitItemConfig*(const OutfitPieceName&)> GetConfig;
    };

    OutfitRewardSource _source = OutfitRewardSource::none;
    bool _showScreen = true;

    std::string Source() const override;
    void Apply(RewardEvents& events, const Object&, const Occasion& occasion) const override;
    void ApplyImmediate(RewardEvents& events, const Occasion& occasion) const override;

private:
    virtual const OutfitItemConfig* GetConfig(const Events& events) const = 0;
    OutfitGrant Grant(const Events& events, const Occasion& occasion) const;
};
BOOST_DESCRIBE_STRUCT(BaseOutfitReward, (Reward), (_source, _showScreen))

class OutfitReward : public BaseOutfitReward {
public:
    OutfitPieceName _config;

    std::string Preview() const override { return "outfits/Piece"; }
    std::unique_ptr<Reward> Copy(double amount) const override;

private:
    const OutfitItemConfig* GetConfig(const Events& events) const override;
};
BOOST_DESCRIBE_STRUCT(OutfitReward, (BaseOutfitReward), (_config))

class RandomOutfitReward : public BaseOutfitReward { // another one each time
public:
    OutfitRarity _rarity = OutfitRarity::Common;

    std::string Preview() const override;
    std::unique_ptr<Reward> Copy(double amount) const override;

private:
    const OutfitItemConfig* GetConfig(const Events& events) const override;
};
BOOST_DESCRIBE_STRUCT(RandomOutfitReward, (BaseOutfitReward), (_rarity))
