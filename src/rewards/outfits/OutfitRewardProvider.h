#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "rewards/IRewardProvider.h"
#include "rewards/boxes/Loot.h"
#include "rewards/outfits/OutfitReward.h"
#include "ui/queue/IQueuedEvent.h"

class BaseUI;
class EconomyEvents;
class LootStage;
class MInventory;
class OutfitsConfig;
class QueuedEventsController;
class Scene;
struct RewardEvents;

// Gives pieces that come without a box, and shows them as soon as the screen is free.
class OutfitRewardProvider : public IRewardProvider, public IQueuedEventsHolder {
public:
    static constexpr bool IsPerScene = true;

    void Construct();
    static constexpr auto Inject = &OutfitRewardProvider::Construct;
    ~OutfitRewardProvider();

    void ForceClear() override {}
    void Subscribe() override;
    void Unsubscribe() override;

    void ProvideOutfit(const OutfitGrant& grant);
    std::shared_ptr<OutfitItem> ProvideOutfitImmediate(const OutfitGrant& grant) const;

private:
    class ShowOutfitLootScreenEvent;
    void Report(const OutfitItem& item, const OutfitGrant& grant) const;
    void Show(const std::shared_ptr<OutfitItem>& item);
    void ShowInTurn();

    friend Container;
    struct Needs {
        Scene& scene;
        MInventory& mInventory;
        const OutfitsConfig& outfitsConfig;
        EconomyEvents& economyEvents;
        BaseUI& baseUI;
        LootStage& lootStage;
        QueuedEventsController& queuedEventsController;
        const RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    std::vector<SpecificLootData> _waiting; // to be shown
    Subscriptions _subscriptions;
};
