#pragma once
#include <memory>
#include <string>
#include <vector>

#include "rewards/Reward.h"

class ContentCheck;
class Templates;

// A step of the track: one thing more at the stand, and what the player gets for it.
struct HybridEventStepConfig {
    int _amountToUnlock = 1; // ice cream to serve since the step before
    std::vector<std::unique_ptr<Reward>> _rewards;
    std::string _productID; // of the store, which sells this step; none: it is free

    bool IsIAP() const { return !_productID.empty(); }
};
BOOST_DESCRIBE_STRUCT(HybridEventStepConfig, (), (_amountToUnlock, _rewards, _productID))

// Something that ice cream buys. Its place in the list is its number in players' saves.
struct HESoftShopPlacementConfig {
    std::unique_ptr<::Reward> Reward;
    int Price = 0; // ice cream; 0: a gift
    bool LimitedAmount = false;
    int AvailableAmount = 1;
    bool HaveRequiredLevel = false; // it opens with the step of its own number; else with the last one
};
BOOST_DESCRIBE_STRUCT(HESoftShopPlacementConfig, (), (Reward, Price, LimitedAmount, AvailableAmount, HaveRequiredLevel))

// Where more ice cream comes from.
struct HEExchangeConfig {
    std::vector<int> _rewardsIceCream; // for the ads of a day, one after the other
    int _cooldown = 300;               // seconds between two of them
    int _swapGemCurrency = 20, _swapIceCream = 15;
};
BOOST_DESCRIBE_STRUCT(HEExchangeConfig, (), (_rewardsIceCream, _cooldown, _swapGemCurrency, _swapIceCream))

// The ice-cream days: assets/config/IceCream.json.
class HybridEventConfig {
public:
    std::vector<std::vector<HybridEventStepConfig>> _pageConfigs;
    int _savedAmountPerStationUpgrade = 3; // ice cream for each new star of a building
    int _amountPerConversion = 1;          // served at once
    std::vector<HESoftShopPlacementConfig> _softShop;
    HEExchangeConfig _exchange;

    explicit HybridEventConfig(Templates& templates);
    void CheckSettings(const ContentCheck& check) const;

    // Steps count from 0 over all pages.
    int MaxEventLevel() const { return static_cast<int>(_steps.size()); }
    int FreeSteps() const; // up to the last one that isn't sold: with it the stand is finished
    const HybridEventStepConfig& Step(int index) const { return *_steps.at(static_cast<std::size_t>(index)); }
    int AmountToUnlockOverall(int index) const { return _amountsOverall.at(static_cast<std::size_t>(index)); }
    int Capacity() const { return _amountsOverall.back(); } // all that can be served
    int GetEventLevel(int convertedAmount) const;           // how many steps that is
    int RequiredLevel(int placement) const;                 // of the event, from which on that can be bought

private:
    std::vector<const HybridEventStepConfig*> _steps;
    std::vector<int> _amountsOverall;
};
BOOST_DESCRIBE_STRUCT(HybridEventConfig, (),
                      (_pageConfigs, _savedAmountPerStationUpgrade, _amountPerConversion, _softShop, _exchange))
