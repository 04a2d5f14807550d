#pragma once
#include <memory>

#include "monetisation/shop/AdAttemptButton.h"
#include "rewards/Reward.h"

class ContentCheck;
class GemPromise;
class MRemoteConfig;

struct GemForAdJson { // of the remote table, an entry for each button
    int Attempts = 0;
    float Cooldown = 0; // seconds
    int Gems = 0;
};
BOOST_DESCRIBE_STRUCT(GemForAdJson, (), (Attempts, Cooldown, Gems))

// Gems for an ad. The remote table says how many, and how often; a button that it doesn't know is hidden.
class ShopAdGemButton : public AdAttemptButton {
public:
    using Super = AdAttemptButton;
    Ref<Label> _gemsLabel;
    Ref<Object> _startGemsPoint;           // they fly from there
    std::unique_ptr<::Reward> _gemsReward; // without an amount: the table has it

    void CheckSettings(const ContentCheck& check) const;
    void Construct();
    static constexpr auto Inject = &ShopAdGemButton::Construct;

private:
    std::string PrefAdTime() const override { return "SAGB_time_" + std::to_string(_id); }
    std::string PrefAdAttempts() const override { return "SAGB_attempts_" + std::to_string(_id); }
    void Init() override;
    void GiveReward() override;
    void UpdateButtonVisual() override;

    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
        RewardEvents& rewardEvents;
        Texts& texts;
        const GemPromise& gemPromise;
    };
    Given<Needs> _needs;
    int _gemsAmount = 0;
    Subscription _promise;
};
BOOST_DESCRIBE_STRUCT(ShopAdGemButton, (AdAttemptButton), (_gemsLabel, _startGemsPoint, _gemsReward))
