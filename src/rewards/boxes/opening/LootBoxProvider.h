#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "rewards/IRewardProvider.h"
#include "rewards/boxes/ChestReward.h"
#include "ui/queue/IQueuedEvent.h"

class EconomyEvents;
class LootBoxConfig;
class LootBoxData;
class LootBoxInventory;
class LootBoxOpener;
class PrefsManager;
class QueuedEventsController;
class Scene;
struct LootBoxDataToOpen;

// Gives the boxes that rewards tell of. They open at once, or as soon as the screen is free for them.
class LootBoxProvider : public IRewardProvider, public IQueuedEventsHolder {
public:
    static constexpr bool IsPerScene = true;

    std::function<const LootBoxData&()> TravelBox; // the one that is given now; who has travel boxes says so

    void Construct() { ReceiveIn(_needs->scene, _needs->rewardEvents); }
    static constexpr auto Inject = &LootBoxProvider::Construct;

    void ForceClear() override {}
    void Subscribe() override;
    void Unsubscribe() override { _subscriptions.Clear(); }

    // New ones open as soon as the screen is free for them, or behind those that are being opened.
    void OpenNew(const LootBoxDataToOpen& box, int amount, const std::function<void()>& onOpened = {});

    void ProvideReward(const LootBoxGrant& grant);
    void AddChestsImmediate(const LootBoxGrant& grant) const; // for later
    void ReplaceReward(const LootBoxGrant& grant) const;      // the next one to open

private:
    class OpenLootBoxFromProviderEvent;
    LootBoxDataToOpen BoxOf(const LootBoxGrant& grant) const;
    void NotifyAnalytics(const LootBoxGrant& grant) const;

    friend Container;
    struct Needs {
        const Scene& scene;
        const LootBoxConfig& lootBoxConfig;
        LootBoxInventory& lootBoxInventory;
        LootBoxOpener& lootBoxOpener;
        QueuedEventsController& queuedEventsController;
        EconomyEvents& economyEvents;
        PrefsManager& prefsManager;
        const RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    Subscriptions _subscriptions;
};
