/*
 * Turns grants of boxes into entries in the inventory and work for the opener. Subscribe ties each
 * kind of reward event to its method. A provided reward goes through OpenNew, which lines up
 * behind a run in progress or starts one, directly or as a queued event; the other two put the
 * boxes at the front of the inventory and leave the opening to a run.
 */
#include "rewards/boxes/opening/LootBoxProvider.h"

#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/EconomyEvents.h"
#include "engine/content/Services.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "saves/PrefsManager.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<LootBoxProvider> lootBoxProviderKind;

struct OpenLootBoxFromProviderEventData {
    LootBoxDataToOpen Data;
    std::function<void()> OnComplete;
};

// Holds its place in the queue for the whole run, not just for its own box: it ends with
// OpeningEnded, when the boxes after it are done too.
class LootBoxProvider::OpenLootBoxFromProviderEvent
    : public QueuedEvent<LootBoxProvider, OpenLootBoxFromProviderEventData> {
public:
    OpenLootBoxFromProviderEvent(LootBoxProvider& provider, OpenLootBoxFromProviderEventData data)
        : QueuedEvent(&provider, std::move(data), {"LootBoxOpeningFromProvider", 105}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        LootBoxOpener& opener = _eventHolder->_needs->lootBoxOpener;
        _lifetimeDisposables.Add(opener.OpeningEnded.SubscribeOnce([this] {
            // OnComplete is emptied before it is called, so it can't run twice.
            if (const auto onComplete = std::exchange(_eventData.OnComplete, nullptr)) onComplete();
            InvokeEnded();
        }));
        opener.OpenInTurn(_eventData.Data);
    }
};

void LootBoxProvider::Subscribe() {
    // Without this, subscribing twice would give each reward twice.
    _subscriptions.Clear();
    const auto& events = _needs->rewardEvents.Of<ChestReward::Events>();
    _subscriptions.Add(events.EventRewardApplied.Subscribe([this](const LootBoxGrant& g) { ProvideReward(g); }));
    _subscriptions.Add(
        events.EventRewardAppliedImmediate.Subscribe([this](const LootBoxGrant& g) { AddChestsImmediate(g); }));
    _subscriptions.Add(events.EventRewardReplaced.Subscribe([this](const LootBoxGrant& g) { ReplaceReward(g); }));
}

// The result points at the box data without owning it, so what TravelBox returns has to outlive
// the opening.
LootBoxDataToOpen LootBoxProvider::BoxOf(const LootBoxGrant& grant) const {
    const bool isTravelBox = grant.type == LootBoxType::travel && TravelBox;
    return {isTravelBox ? &TravelBox() : &_needs->lootBoxConfig.Box(grant.type), grant.source, grant.isIAP};
}

void LootBoxProvider::NotifyAnalytics(const LootBoxGrant& grant) const {
    const char* type = boost::describe::enum_to_string(grant.type, "");
    const char* source = boost::describe::enum_to_string(grant.source, "");
    // A grant of 3 boxes tells of "get" three times, but of one reward with the amount 3.
    for (int i = 0; i < grant.amount; ++i) _needs->economyEvents.OnLootBoxInteraction("get", type, source);
    _needs->economyEvents.OnReward(source, grant.sourceType.empty() ? source : grant.sourceType, "chest", grant.amount,
                                   type, grant.challengeNumber);
}

void LootBoxProvider::AddChestsImmediate(const LootBoxGrant& grant) const {
    NotifyAnalytics(grant);
    _needs->lootBoxInventory.AddNew(BoxOf(grant), grant.amount, AdditionType::ToTheStart);
}

void LootBoxProvider::ReplaceReward(const LootBoxGrant& grant) const {
    _needs->lootBoxInventory.AddNew(BoxOf(grant), grant.amount, AdditionType::ToTheStart);
    // This starts nothing. It lengthens the run, so that after the box on the screen TryOpenLeft
    // goes on and finds the new one in front.
    _needs->lootBoxOpener.AddBoxesToQueue(grant.amount);
}

void LootBoxProvider::ProvideReward(const LootBoxGrant& grant) {
    // OpenNew needs at least one box, as it keeps one aside whatever the amount.
    if (grant.amount <= 0) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    NotifyAnalytics(grant);
    OpenNew(BoxOf(grant), grant.amount, grant.onComplete);
}

void LootBoxProvider::OpenNew(const LootBoxDataToOpen& box, int amount, const std::function<void()>& onOpened) {
    const PrefsManager::Batch together(_needs->prefsManager);
    LootBoxInventory& inventory = _needs->lootBoxInventory;
    LootBoxOpener& opener = _needs->lootBoxOpener;
    if (!opener.IsFree()) { // behind those that it has still to open
        // While the first of three boxes opens, LeftAmount is 2, so the new ones go after index 1,
        // behind the two that wait. With none left it is -1, the front.
        inventory.InsertNew(box, amount, opener.LeftAmount() - 1);
        return opener.AddBoxesToQueue(amount);
    }
    // Of 3 boxes, 2 go to the front of the inventory and into the run, and the third is kept aside
    // to open first. All three are saved before anything is shown, so a game that ends now still
    // has them at the next start.
    inventory.AddNew(box, amount - 1, AdditionType::ToTheStart);
    opener.AddBoxesToQueue(amount - 1);
    inventory.KeepUntilOpened(box);
    QueuedEventsController& queue = _needs->queuedEventsController;
    // With an event playing or the queue held, the box goes straight to the opener, which waits
    // for the stage, instead of lining up in the queue.
    if (queue.HasCurrentEvent() || queue.IsHeld()) return opener.OpenInTurn(box, onOpened);
    queue.AddEvent(
        std::make_shared<OpenLootBoxFromProviderEvent>(*this, OpenLootBoxFromProviderEventData{box, onOpened}));
}
