#pragma once
#include <filesystem>

#include "engine/frame/Task.h"
#include "platform/store/IStore.h"

class Clock;
class IProductCatalogue;
class OutsideServices;
class Scenes;
class Templates;
struct ProfileFolder;

// Stands in for the store of a device: a page asks, and play money pays. It keeps its orders in "orders.json" in the
// profile's folder, as a real one keeps them far away. Slow, failing, silent and deferring as OutsideServices has it
// for "store"; what a silent one sold it hands over at the next start.
class LocalStore : public IStore {
public:
    enum class OrderState { Deferred, Paid, Taken };
    struct Order {
        std::string _product, _transaction, _orderNumber;
        OrderState _state = OrderState::Deferred;
    };

    LocalStore(Scenes& scenes, Templates& templates, const OutsideServices& services,
               const IProductCatalogue& catalogue, const Clock& clock, const ProfileFolder& profile);

    void Initialize(IStoreListener& listener) override;
    const std::vector<StoreProduct>& Products() const override { return _products; }
    void InitiatePurchase(const std::string& productId, const std::string& orderNumber) override;
    void ConfirmTaken(const std::string& transactionId) override;
    void RestoreTransactions(std::function<void(bool isSuccess)> answer) override;

private:
    Task<> Begin();
    Task<> Sell(StoreProduct product);
    Task<bool> Ask(std::string productId);
    Task<> HandOver(StoreProduct purchase);
    Task<> HandOverOnceApproved(StoreProduct purchase);
    Task<> Restore(std::function<void(bool isSuccess)> answer);
    void Start(const char* name, Task<> task) const;

    StoreProduct PurchaseOf(const Order& order) const;
    const Order* LastOrderOf(const std::string& productId) const;
    void SetState(const std::string& transactionId, OrderState state);
    void LoadOrders();
    bool SaveOrders() const;

    Scenes& _scenes;
    Templates& _templates;
    const OutsideServices& _services;
    const IProductCatalogue& _catalogue;
    const Clock& _clock;
    std::filesystem::path _file;
    IStoreListener* _listener = nullptr;
    std::vector<StoreProduct> _products;
    std::vector<Order> _orders;
};
BOOST_DESCRIBE_ENUM(LocalStore::OrderState, Deferred, Paid, Taken)
BOOST_DESCRIBE_STRUCT(LocalStore::Order, (), (_product, _transaction, _orderNumber, _state))
