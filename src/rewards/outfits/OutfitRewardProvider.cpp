#include "rewards/outfits/OutfitRewardProvider.h"

#include <spdlog/spdlog.h>

#include "analytics/MAnalytics.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/boxes/opening/OutfitsLootScreen.h"
#include "ui/base/BaseUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/queue/WindowedEvent.h"

static const ServiceKind<OutfitRewardProvider> outfitRewardProviderKind;

struct ShowOutfitLootScreenData {
    std::vector<SpecificLootData> Items;
};

class OutfitRewardProvider::ShowOutfitLootScreenEvent
    : public WindowedEvent<OutfitRewardProvider, ShowOutfitLootScreenData> {
public:
    ShowOutfitLootScreenEvent(OutfitRewardProvider& provider, ShowOutfitLootScreenData data)
        : WindowedEvent(&provider, std::move(data), {"LootBoxOpeningFromGameScreen", 105}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        auto& screen = _eventHolder->_needs->baseUI.GetWindow<OutfitsLootScreen>();
        screen.Init(_eventData.Items);
        ShowUntilClosed(screen, [&screen] { screen.OpenByFade(); });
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
    _needs->mAnalytics.OnReward(grant.source, grant.sourceType.empty() ? grant.source : grant.sourceType, "clothes",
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
    const std::vector<SpecificLootData> items{ShownLoot(item, _needs->scene.container)};
    if (!_needs->queuedEventsController.HasCurrentEvent())
        return _needs->queuedEventsController.AddEvent(
            std::make_shared<ShowOutfitLootScreenEvent>(*this, ShowOutfitLootScreenData{items}));
    auto& screen = _needs->baseUI.GetWindow<OutfitsLootScreen>();
    auto& boxes = _needs->baseUI.GetWindow<LootBoxScreen>();
    if (!boxes.IsOpened.Get()) {
        screen.Init(items);
        return screen.OpenByFade();
    }
    const bool isFirst = _shownAfterBoxes.empty();
    _shownAfterBoxes.insert(_shownAfterBoxes.end(), items.begin(), items.end());
    if (isFirst)
        _lifetime.Add(boxes.FinallyClosed.SubscribeOnce([this, &screen] {
            screen.Init(std::exchange(_shownAfterBoxes, {}));
            screen.Open();
        }));
}
