#include "monetisation/offers/items/ItemsOfferController.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <boost/describe/enum_from_string.hpp>
#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/PurchaseEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "monetisation/offers/OfferEvent.h"
#include "monetisation/offers/items/ItemsOfferPopup.h"
#include "monetisation/purchases/ProductCatalogue.h"
#include "monetisation/purchases/Purchases.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "rewards/outfits/OutfitReward.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "ui/base/MUI.h"

namespace RemoteKeys {
static const RemoteKey<bool> UseItemsOffer{"use_items_offer"};
} // namespace RemoteKeys

static const ServiceKind<ItemsOfferController> itemsOfferControllerKind;

namespace PrefKeys {
static const PrefKey<int> ItemsOfferOpeningCount{"ItemsOfferOpeningCount"}; // occasions to show it, today
static const PrefKey<std::string> ItemsOfferDate{"ItemsOfferDate"};
static const PrefKey<std::string> ItemsOfferSet{"ItemsOffer_Current_Set"};
static const PrefKey<std::string> ItemsOfferPart{"ItemsOffer_Current_Part"};
static const PrefKey<std::string> ItemsOfferAsked{"ItemsOffer_Asked"}; // what was ordered last, in older games
} // namespace PrefKeys

static constexpr int ShownEachSoManyTimes = 5;

std::string ItemsOfferController::ProductOf(OutfitRarity rarity) {
    std::string name = boost::describe::enum_to_string(rarity, "");
    name.front() = static_cast<char>(std::tolower(name.front()));
    return "com.vantrell.splashvale.items_offer_" + name;
}

void ItemsOfferController::Construct(Purchases& purchases, const MRemoteConfig& remotes) {
    _isInUse = remotes.GetBooleanValue(RemoteKeys::UseItemsOffer);
    for (const std::string& product : _needs->mUI.GetWindow<ItemsOfferPopup>().Products())
        purchases.GiveBy(product, [this, product](const PurchaseOccasion& occasion) { Give(product, occasion); });
}

void ItemsOfferController::Wake() {
    if (!_isInUse) return SetEnabled(false);
    const auto& window = _needs->mUI.GetWindow<UIOutfitsPopup>();
    _lifetime.Add(window.FinallyOpened.Subscribe([this, &window] { OnOpened(window); }));
    TakeSavedItem();
    _lifetime.Add(CurrentItem.Subscribe([this](const OutfitItemConfig* item) {
        if (!item) return;
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->prefsManager.SetString(PrefKeys::ItemsOfferSet, boost::describe::enum_to_string(item->Set, ""));
        _needs->prefsManager.SetString(PrefKeys::ItemsOfferPart, boost::describe::enum_to_string(item->BodyPart, ""));
    }));
}

void ItemsOfferController::TakeSavedItem() {
    const PrefsManager& prefs = _needs->prefsManager;
    OutfitItemConfig::UniqueItem saved;
    if (boost::describe::enum_from_string(prefs.GetString(PrefKeys::ItemsOfferSet).c_str(), saved.Set) &&
        boost::describe::enum_from_string(prefs.GetString(PrefKeys::ItemsOfferPart).c_str(), saved.BodyPart))
        for (const OutfitItemConfig* item : _needs->outfitsConfig.GetAllItems())
            if (item->Unique() == saved) return CurrentItem.Set(item);
    ChooseItem();
}

void ItemsOfferController::ChooseItem() { CurrentItem.Set(_needs->mInventory.GetOfferItem()); }

void ItemsOfferController::Start() {
    const auto chooseAnew = [this](const MInventory::Item& item, int) {
        if (item->Rarity() != OutfitRarity::Common) ChooseItem();
    };
    _lifetime.Add(_needs->mInventory.Items().Added.Subscribe(chooseAnew));
    _lifetime.Add(_needs->mInventory.Items().Removed.Subscribe(chooseAnew));
}

static std::string TextOf(LocalDay day) {
    const std::chrono::year_month_day date(day);
    return fmt::format("{:04}-{:02}-{:02}", int(date.year()), unsigned(date.month()), unsigned(date.day()));
}

void ItemsOfferController::Update() {
    RemainingTime = SecondsToMidnight(_needs->clock);
    const LocalDay today = Today(_needs->clock);
    if (std::exchange(_day, today) == today) return;
    PrefsManager& prefs = _needs->prefsManager;
    const std::string last = prefs.GetString(PrefKeys::ItemsOfferDate);
    if (last == TextOf(today) || last == TextOf(today + std::chrono::days(1))) return; // who flies west has it still
    const PrefsManager::Batch together(prefs);
    prefs.SetInt(PrefKeys::ItemsOfferOpeningCount, 0);
    prefs.SetString(PrefKeys::ItemsOfferDate, TextOf(today));
    ChooseItem();
}

void ItemsOfferController::OnOpened(const UIOutfitsPopup& window) {
    _windowOpenedCycleDisposable.Clear();
    _wornBefore.clear();
    for (const MInventory::Item& item : _needs->mInventory.Items())
        if (!item->Data.FirstTimeApplied) _wornBefore.insert(item);
    const auto whenLeft = [this, &window](void (ItemsOfferController::*then)()) {
        _windowOpenedCycleDisposable.Add(window.FinallyClosed.SubscribeOnce([this, then] { (this->*then)(); }));
    };
    _windowOpenedCycleDisposable.Add(_needs->mInventory.ItemWasUpgraded.SubscribeOnce(
        [whenLeft] { whenLeft(&ItemsOfferController::TryShowPopup); }));
    _windowOpenedCycleDisposable.Add(_needs->mInventory.AppliedItems().Added.Subscribe(
        [this, whenLeft](OutfitBodyPart, const MInventory::Item& item) {
            const bool isFirstTime = _wornBefore.insert(item).second;
            if (isFirstTime && item->Rarity() != OutfitRarity::Common) whenLeft(&ItemsOfferController::ForceShowPopup);
        }));
}

void ItemsOfferController::TryShowPopup() {
    const int before = _needs->prefsManager.GetInt(PrefKeys::ItemsOfferOpeningCount);
    _needs->prefsManager.SetInt(PrefKeys::ItemsOfferOpeningCount, before + 1);
    if (before % ShownEachSoManyTimes == 0) ForceShowPopup();
}

void ItemsOfferController::ForceShowPopup() {
    _windowOpenedCycleDisposable.Clear();
    const OutfitItemConfig* item = CurrentItem.Get();
    if (!item || !_offer.expired()) return;
    const auto open = [this, item](std::function<void()> onFinished) {
        auto& popup = _needs->mUI.GetWindow<ItemsOfferPopup>();
        _lifetime.Add(popup.Finished.SubscribeOnce([onFinished = std::move(onFinished)] { onFinished(); }));
        popup.Init(*item);
        popup.OpenByFade();
    };
    const auto offer = std::make_shared<OfferEvent>(*this, QueuedEventType{"ItemsOffer", 25}, open);
    _offer = offer;
    In().tasks.Start("wait with an item", In().life.Token(), OfferOnceFree(In(), offer));
}

void ItemsOfferController::OpenPopupFromButton() {
    if (!CurrentItem.Get()) return;
    _windowOpenedCycleDisposable.Clear();
    auto& popup = _needs->mUI.GetWindow<ItemsOfferPopup>();
    popup.Init(*CurrentItem.Get());
    popup.OpenByFade();
    _needs->purchaseEvents.OnIAPInteraction("main_screen", "Click", popup.ProductID());
}

// The store may answer days later, when another item is on offer.
void ItemsOfferController::Give(const std::string& product, const PurchaseOccasion& occasion) const {
    std::map<std::string, OutfitItemConfig::UniqueItem> asked; // by product
    LoadRecord(_needs->prefsManager, PrefKeys::ItemsOfferAsked, asked);
    if (!occasion.which.empty()) ReadRecord(product, occasion.which, asked[product]);
    for (const auto& reward : _needs->productCatalogue.RewardsOf(product)) {
        const Reward::Occasion given{.sourceType = occasion.SourceType()};
        const auto* outfit = dynamic_cast<const OutfitReward*>(reward.get());
        if (!outfit || !asked.contains(product)) {
            reward->Give(_needs->rewardEvents, occasion.from.Get(), given);
            continue;
        }
        OutfitReward item = *outfit;
        item._config = {asked[product].Set, asked[product].BodyPart};
        item.Give(_needs->rewardEvents, occasion.from.Get(), given);
    }
}
