#pragma once
#include "monetisation/shop/AdAttemptButton.h"
#include "rewards/boxes/LootBoxType.h"

class Image;
class LootBoxConfig;
class LootBoxUIMediator;
class ShopBoxes;

// A box for an ad, where there is no travel box.
class LootBoxAdAttemptButton : public AdAttemptButton {
public:
    using Super = AdAttemptButton;
    int _attempts = 3;
    int _cooldown = 86400; // seconds
    LootBoxType _lootBoxData = LootBoxType::small;
    Ref<Image> _lootBoxIcon;
    Ref<Button> _infoButton;

    void Construct();
    static constexpr auto Inject = &LootBoxAdAttemptButton::Construct;
    bool HasActiveOffer() const override { return false; } // only gems for ads and travel boxes mark the shop's button

private:
    std::string PrefAdTime() const override { return "Pref_Ad_Time_Loot_box_" + std::to_string(_id); }
    std::string PrefAdAttempts() const override { return "Pref_Ad_Attempts_Loot_box_" + std::to_string(_id); }
    void Init() override { AdAttemptButton::Init(_attempts, static_cast<float>(_cooldown)); }
    void GiveReward() override;
    void UpdateButtonVisual() override;
    void Subscribe() override;
    void Unsubscribe() override { _enabled.Clear(); }

    friend Container;
    struct Needs {
        const LootBoxConfig& lootBoxConfig;
        const LootBoxUIMediator& lootBoxUIMediator;
        const ShopBoxes& shopBoxes;
    };
    Given<Needs> _needs;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(LootBoxAdAttemptButton, (AdAttemptButton),
                      (_attempts, _cooldown, _lootBoxData, _lootBoxIcon, _infoButton))
