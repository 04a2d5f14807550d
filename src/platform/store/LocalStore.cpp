/*
 * Sells through coroutine tasks that share one list of orders, mirrored in a file. Initialize has
 * to come first: it sets the listener the tasks report to, and Begin then fills the products that
 * InitiatePurchase searches. A sale asks the player, writes its order as Deferred or Paid, and
 * only then hands the purchase to the listener. ConfirmTaken ends this path by marking the order
 * Taken; what hasn't got that far is picked up again by Begin.
 */
#include "platform/store/LocalStore.h"

#include <fmt/format.h>
#include <spdlog/spdlog.h>

#include <algorithm>
#include <cmath>
#include <system_error>

#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scenes.h"
#include "platform/OutsideServices.h"
#include "platform/store/IProductCatalogue.h"
#include "platform/store/LocalStorePage.h"
#include "saves/ProfileFolder.h"
#include "saves/Records.h"
#include "saves/ReplaceFile.h"

static const ServiceKind<LocalStore, IStore> localStoreKind;

static constexpr const char *Currency = "EUR", *Sign = "€";

static StoreProduct Offered(const Product& product) {
    StoreProduct offered;
    offered.id = product.id;
    // The price is a decimal text and becomes whole hundredths. Rounding matters: "4.35" times 100
    // is a little below 435 as a double, and a bare cast would make it 434. A text that doesn't
    // start with a number makes std::stod throw.
    offered.price = static_cast<int>(std::lround(std::stod(product.price) * 100));
    offered.currency = Currency;
    offered.sign = Sign;
    // A type name that fits no enumerator leaves offered.type as StoreProduct initialises it.
    boost::describe::enum_from_string(product.type.c_str(), offered.type);
    return offered;
}

LocalStore::LocalStore(Scenes& scenes, Templates& templates, const OutsideServices& services,
                       const IProductCatalogue& catalogue, const Clock& clock, const ProfileFolder& profile)
    : _scenes(scenes),
      _templates(templates),
      _services(services),
      _catalogue(catalogue),
      _clock(clock),
      _file(profile.path / "orders.json") {
    LoadOrders();
}

void LocalStore::Start(const char* name, Task<> task) const {
    _scenes.tasks.Start(name, _scenes.life.Token(), std::move(task));
}

void LocalStore::Initialize(IStoreListener& listener) {
    _listener = &listener;
    Start("store", Begin());
}

void LocalStore::InitiatePurchase(const std::string& productId, const std::string& orderNumber) {
    const auto product = std::ranges::find(_products, productId, &StoreProduct::id);
    // _products is empty until Begin has filled it; an id that isn't in it starts no sale, and the
    // listener isn't called.
    if (product == _products.end()) return;
    StoreProduct ordered = *product;
    ordered.orderNumber = orderNumber;
    Start("sell", Sell(std::move(ordered)));
}

void LocalStore::RestoreTransactions(std::function<void(bool isSuccess)> answer) {
    Start("restore purchases", Restore(std::move(answer)));
}

void LocalStore::ConfirmTaken(const std::string& transactionId) { SetState(transactionId, OrderState::Taken); }

Task<> LocalStore::Begin() {
    // The frame's wait keeps the listener from being called while Initialize is still running.
    co_await Frames{1};
    switch (co_await _services.Call("store")) {
        case ServiceAnswer::Failed:
            _listener->OnInitializeFailed(InitializationFailureReason::PurchasingUnavailable, "");
            co_return;
        case ServiceAnswer::Empty:
            _listener->QueryProductDetailsFailed(1); // it has asked once
            _listener->OnInitializeFailed(InitializationFailureReason::NoProductsAvailable, "");
            co_return;
        case ServiceAnswer::Good:
            break;
    }
    for (const Product& product : _catalogue.Products()) _products.push_back(Offered(product));
    _listener->OnInitialized();
    // A copy, because the tasks started below and the listener may change _orders while the loop
    // is still going through it.
    const std::vector<Order> orders = _orders;
    for (const Order& order : orders) {
        // Paid means that nobody has confirmed the purchase yet, so it is handed over again.
        // PurchaseOf takes price and type from _products, which is why this comes after filling
        // them.
        if (order._state == OrderState::Paid) Start("hand over a purchase", HandOver(PurchaseOf(order)));
        if (order._state == OrderState::Deferred)
            Start("wait for an approval", HandOverOnceApproved(PurchaseOf(order)));
    }
}

Task<> LocalStore::Sell(StoreProduct product) {
    co_await Frames{1};
    // Consumables may be bought again and again, so their earlier orders don't count.
    const Order* last = product.type == ProductType::Consumable ? nullptr : LastOrderOf(product.id);
    if (last && last->_state == OrderState::Deferred) {
        _listener->OnPurchaseFailed(product, PurchaseFailureReason::ExistingPurchasePending);
        co_return;
    }
    if (last) { // nobody pays twice for what lasts: the first order is answered once more
        // last points into _orders, which may grow during a co_await. Everything needed from it is
        // therefore copied before the hand-over.
        StoreProduct owned = PurchaseOf(*last);
        // An order that is still Paid was never taken, so its purchase counts as a new one and not
        // as restored.
        owned.isRestored = last->_state == OrderState::Taken;
        _listener->OnPurchaseFailed(product, PurchaseFailureReason::DuplicateTransaction);
        co_await HandOver(owned);
        co_return;
    }
    if (!co_await Ask(product.id)) {
        _listener->OnPurchaseFailed(product, PurchaseFailureReason::UserCancelled);
        co_return;
    }
    // Read after the player has answered, so what changed while the page was open counts. The one
    // copy also makes the saved state and the branch at the end agree about deferring.
    const OutsideServices::Behaviour now = _services.Of("store");
    if (now.answer != ServiceAnswer::Good) {
        _listener->OnPurchaseFailed(product, now.answer == ServiceAnswer::Failed
                                                 ? PurchaseFailureReason::PaymentDeclined
                                                 : PurchaseFailureReason::ProductUnavailable);
        co_return;
    }
    // The number of orders tells apart two sales in the same clock tick: with a count of 1000 and
    // three orders before, the id is "local-1000-3".
    product.transactionId = fmt::format("local-{}-{}", _clock.Now().time_since_epoch().count(), _orders.size());
    _orders.push_back({product.id, product.transactionId, product.orderNumber,
                       now.isDeferring ? OrderState::Deferred : OrderState::Paid});
    if (!SaveOrders()) { // nobody pays for what could be forgotten
        // Nothing is awaited since the push, so the last order is still this one, and the list
        // matches the file again.
        _orders.pop_back();
        _listener->OnPurchaseFailed(product, PurchaseFailureReason::PurchasingUnavailable);
        co_return;
    }
    if (now.isDeferring) {
        co_await HandOverOnceApproved(product);
    } else {
        co_await HandOver(product);
    }
}

Task<bool> LocalStore::Ask(std::string productId) {
    const Product* product = _catalogue.Find(productId);
    // Without a product or a scene to hold the page the answer is no, which Sell reports as
    // UserCancelled.
    if (!product || _scenes.All().empty()) co_return false;
    Object& made = _templates.Instantiate("windows/store/LocalStorePage", _scenes.All().back()->Root());
    const Ref<LocalStorePage> page(made.Find<LocalStorePage>());
    page->Show(*product, product->price + ' ' + Sign);
    co_await Until{[&page] { return !page || page->IsBought(); }}; // it also ends with its scene
    // The wait ends either without a page, which counts as no, or with an answer, so there is a
    // value to read here.
    const bool isBought = page && *page->IsBought();
    if (page) page->Owner().Destroy();
    co_return isBought;
}

Task<> LocalStore::HandOver(StoreProduct purchase) {
    // Only the wait counts, not the answer. Should the call never come back, the order stays Paid
    // in the file, and that is what Begin looks for.
    co_await _services.Call("store");
    _listener->ProcessPurchase(purchase);
}

Task<> LocalStore::HandOverOnceApproved(StoreProduct purchase) {
    // An order loaded as Deferred may find the approval already given; then the listener hears of
    // no delay.
    if (_services.Of("store").isDeferring) _listener->OnDeferredPurchase(purchase);
    co_await Until{[this] { return !_services.Of("store").isDeferring; }};
    // Saved before the hand-over, so that a restart in between finds a Paid order and needs no
    // second approval.
    SetState(purchase.transactionId, OrderState::Paid);
    co_await HandOver(purchase);
}

Task<> LocalStore::Restore(std::function<void(bool isSuccess)> answer) {
    const bool isGood = co_await _services.Call("store") == ServiceAnswer::Good;
    // A copy, since the listener may confirm or buy something from within ProcessPurchase and so
    // change _orders.
    const std::vector<Order> orders = _orders;
    for (const Order& order : orders) {
        StoreProduct purchase = PurchaseOf(order);
        // Paid and Deferred orders are left to their own hand-over, and consumables don't come
        // back. After a bad answer nothing is restored, but the caller still gets its answer
        // below.
        if (!isGood || order._state != OrderState::Taken || purchase.type == ProductType::Consumable) continue;
        purchase.isRestored = true;
        _listener->ProcessPurchase(purchase);
    }
    answer(isGood);
}

StoreProduct LocalStore::PurchaseOf(const Order& order) const {
    const auto product = std::ranges::find(_products, order._product, &StoreProduct::id);
    // A product that is no longer offered still gives a purchase, with its id and order data but
    // default values for the rest.
    StoreProduct purchase = product == _products.end() ? StoreProduct{.id = order._product} : *product;
    purchase.transactionId = order._transaction;
    purchase.orderNumber = order._orderNumber;
    return purchase;
}

const LocalStore::Order* LocalStore::LastOrderOf(const std::string& productId) const {
    // Searched from the back, because new orders are appended and the latest one decides. The
    // pointer holds only until _orders changes.
    const auto found =
        std::find_if(_orders.rbegin(), _orders.rend(), [&](const Order& order) { return order._product == productId; });
    return found == _orders.rend() ? nullptr : &*found;
}

void LocalStore::SetState(const std::string& transactionId, OrderState state) {
    const auto order = std::ranges::find(_orders, transactionId, &Order::_transaction);
    // Confirming the same transaction twice changes nothing and writes nothing.
    if (order == _orders.end() || order->_state == state) return;
    order->_state = state;
    SaveOrders();
}

void LocalStore::LoadOrders() {
    if (std::filesystem::exists(_file)) ReadRecord("orders.json", ReadFile(_file), _orders);
}

bool LocalStore::SaveOrders() const {
    try {
        // The whole list is written each time. A failure comes back as false, by which Sell knows
        // to take its new order back.
        ReplaceFile(_file, WriteRecord(_orders) + '\n', _file.string() + ".new");
        return true;
    } catch (const std::system_error& failure) {
        spdlog::error("[Store] The last order isn't written, the earlier ones are kept: {}", failure.what());
        return false;
    }
}
