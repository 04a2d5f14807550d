#include "rewards/outfits/OutfitRewardProvider.h"

#include <spdlog/spdlog.h>

#include <variant>

#include "analytics/events/EconomyEvents.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "rewards/boxes/opening/LootStage.h"
#include "rewards/boxes/opening/OutfitsLootScreen.h"
#include "ui/base/BaseUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/queue/WindowedEvent.h"

static const ServiceKind<OutfitRewardProvider> outfitRewardProviderKind;

class OutfitRewardProvider::ShowOutfitLootScreenEvent : public WindowedEvent<OutfitRewardProvider, std::monostate> {
public:
    explicit ShowOutfitLootScreenEvent(OutfitRewardProvider& provider)
        : WindowedEvent(&provider, {}, {"LootBoxOpeningFromGameScreen", 105}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        ShowUntilClosed(_eventHolder->_needs->baseUI.GetWindow<OutfitsLootScreen>(),
                        [provider = _eventHolder] { provider->ShowInTurn(); });
    }
};

void OutfitRewardProvider::Construct() { ReceiveIn(_needs->scene, _needs->rewardEvents); }

OutfitRewardProvider::~OutfitRewardProvider() {
    if (_needs && _needs->rewardEvents.Receivers.IsInFront(_needs->scene)) Unsubscribe();
}

void OutfitRewardProvider::Subscribe() {
    _subscriptions.Clear();
    const auto& events = _needs->rewardEvents.Of<BaseOutfitReward::Events>();
    _subscriptions.Add(events.EventRewardApplied.Subscribe([this](const OutfitGrant& grant) { ProvideOutfit(grant); }));
    _subscriptions.Add(events.EventRewardAppliedImmediate.Subscribe(
        [this](const OutfitGrant& grant) { ProvideOutfitImmediate(grant); }));
    events.GetRandomConfig = [this](OutfitRarity rarity) { return _needs->mInventory.GetItemByRarity(rarity); };
    events.GetConfig = [this](const OutfitPieceName& piece) {
        return &_needs->outfitsConfig.GetItem(piece.Set, piece.BodyPart);
    };
    _subscriptions.Add(_needs->mInventory.ItemForged.Subscribe([this](const std::shared_ptr<OutfitItem>& item) {
        Report(*item, {.source = "none", .sourceType = "Forge"});
        Show(item);
    }));
}

void OutfitRewardProvider::Unsubscribe() {
    _subscriptions.Clear();
    const auto& events = _needs->rewardEvents.Of<BaseOutfitReward::Events>();
    events.GetRandomConfig = nullptr;
    events.GetConfig = nullptr;
}

void OutfitRewardProvider::Report(const OutfitItem& item, const OutfitGrant& grant) const {
    _needs->economyEvents.OnReward(grant.source, grant.sourceType.empty() ? grant.source : grant.sourceType, "clothes",
                                   grant.amount, item.SetPartID(), -1);
}

std::shared_ptr<OutfitItem> OutfitRewardProvider::ProvideOutfitImmediate(const OutfitGrant& grant) const {
    if (!grant.config) {
        spdlog::error("An outfit reward from {} names no piece: nothing is given", grant.source);
        return nullptr;
    }
    const std::shared_ptr<OutfitItem> item = _needs->mInventory.AddNewItem(*grant.config);
    Report(*item, grant);
    return item;
}

void OutfitRewardProvider::ProvideOutfit(const OutfitGrant& grant) {
    const std::shared_ptr<OutfitItem> item = ProvideOutfitImmediate(grant);
    if (item && grant.showScreen) Show(item);
}

void OutfitRewardProvider::Show(const std::shared_ptr<OutfitItem>& item) {
    const SpecificLootData shown = ShownLoot(item, _needs->scene.container);
    auto& screen = _needs->baseUI.GetWindow<OutfitsLootScreen>();
    if (screen.IsOpened.Get() && !screen.IsFadingAway()) return screen.Init({shown});
    _waiting.push_back(shown);
    if (_waiting.size() > 1) return; // they come together
    QueuedEventsController& queue = _needs->queuedEventsController;
    if (queue.HasCurrentEvent() || queue.IsHeld()) return ShowInTurn();
    queue.AddEvent(std::make_shared<ShowOutfitLootScreenEvent>(*this));
}

void OutfitRewardProvider::ShowInTurn() {
    auto& screen = _needs->baseUI.GetWindow<OutfitsLootScreen>();
    _needs->lootStage.Show(screen, [this, &screen] {
        screen.Init(std::exchange(_waiting, {}));
        screen.OpenByFade();
    });
}
