#include "monetisation/purchases/OrderPromises.h"

#include "engine/content/Services.h"
#include "monetisation/purchases/MIAPManager.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const ServiceKind<OrderPromises> orderPromisesKind;

namespace PrefKeys {
static const PrefKey<std::string> Ordered{"Purchases_Ordered"};
static const PrefKey<std::string> OrderedGemTimes{"Purchases_GemTimes"}; // all that older games kept of an order
} // namespace PrefKeys

void OrderPromises::Construct(const MIAPManager& store) {
    _lifetime.Add(store.PurchaseFailed.Subscribe([this](const StoreProduct& failed) { Forget(failed.orderNumber); }));
}

void OrderPromises::Forget(const std::string& orderNumber) {
    ByNumber promises = Load();
    if (promises.erase(orderNumber) > 0) Save(promises);
}

// Older games kept a promise by its product, or by its transaction once it waited for an approval.
OrderPromises::ByNumber OrderPromises::Load() const {
    ByNumber promises;
    LoadRecord(_needs->prefsManager, PrefKeys::Ordered, promises);
    std::map<std::string, int> older;
    LoadRecord(_needs->prefsManager, PrefKeys::OrderedGemTimes, older);
    for (const auto& [order, gemTimes] : older) promises.try_emplace(order, OrderPromise{.GemTimes = gemTimes});
    for (auto& [order, promise] : promises)
        if (promise.Product.empty()) promise.Product = order;
    return promises;
}

void OrderPromises::Save(const ByNumber& promises) {
    const PrefsManager::Batch together(_needs->prefsManager);
    SaveRecord(_needs->prefsManager, PrefKeys::Ordered, promises);
    _needs->prefsManager.DeleteKey(PrefKeys::OrderedGemTimes);
}

void OrderPromises::Keep(const std::string& orderNumber, OrderPromise promise) {
    ByNumber promises = Load();
    promises.insert_or_assign(orderNumber, std::move(promise));
    Save(promises);
}

// Where the order itself isn't known, the best of all that are open for its product.
static auto FindFor(const StoreProduct& paid, const std::map<std::string, OrderPromise>& promises) {
    for (const std::string& name : {paid.orderNumber, paid.transactionId, paid.id})
        if (const auto own = promises.find(name); own != promises.end()) return own;
    auto best = promises.end();
    for (auto other = promises.begin(); other != promises.end(); ++other) {
        const bool isBetter = best == promises.end() || other->second.GemTimes > best->second.GemTimes;
        if (other->second.Product == paid.id && isBetter) best = other;
    }
    return best;
}

OrderPromise OrderPromises::Take(const StoreProduct& paid) {
    ByNumber promises = Load();
    const auto found = FindFor(paid, promises);
    if (found == promises.end()) return {};
    const OrderPromise promise = found->second;
    if (found->first == paid.id) return promise; // which several orders of an older game may have shared
    promises.erase(found);
    Save(promises);
    return promise;
}

void OrderPromises::Renew(const std::function<std::string(const std::string& which)>& renewed) {
    ByNumber promises = Load();
    bool isChanged = false;
    for (auto& [order, promise] : promises) {
        const std::string before = std::exchange(promise.Which, renewed(promise.Which));
        isChanged |= promise.Which != before;
    }
    if (isChanged) Save(promises);
}

void OrderPromises::KeepIn(CloudRecord& copy) const {
    ByNumber promises = Load(), others;
    if (promises.empty()) return;
    std::string& record = copy[PrefKeys::Ordered];
    if (!record.empty()) ReadRecord("orders of another device", record, others);
    promises.merge(others);
    record = WriteRecord(promises);
}
