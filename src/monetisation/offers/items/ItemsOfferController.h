#pragma once
#include <boost/describe.hpp>
#include <set>
#include <string>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "outfits/items/OutfitItemConfig.h"
#include "saves/time/LocalDays.h"
#include "ui/queue/IQueuedEvent.h"

class MInventory;
class MRemoteConfig;
class MUI;
class OfferEvent;
class OutfitItem;
class OutfitsConfig;
class ProductCatalogue;
class PurchaseEvents;
class Purchases;
class UIOutfitsPopup;
enum class OutfitRarity;
struct PurchaseOccasion;
struct RewardEvents;

// An item picked for the player: something to wear that goes with what is there, another one each day and once there is
// something new to go with. It is also offered after a visit to the outfits that shows some interest in them.
class ItemsOfferController : public Component, public IQueuedEventsHolder {
public:
    Reactive<const OutfitItemConfig*> CurrentItem; // none: there is nothing to offer
    double RemainingTime = 0;                      // seconds, until midnight

    void Construct(Purchases& purchases, const MRemoteConfig& remotes);
    static constexpr auto Inject = &ItemsOfferController::Construct;
    void Wake() override;
    void Start() override;
    void Update() override;

    bool IsInUse() const { return _isInUse; }
    void OpenPopupFromButton();

    static std::string ProductOf(OutfitRarity rarity);

private:
    void TakeSavedItem();
    void ChooseItem();
    void OnOpened(const UIOutfitsPopup& window);
    void TryShowPopup();
    void ForceShowPopup();
    void Give(const std::string& product, const PurchaseOccasion& occasion) const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MInventory& mInventory;
        const OutfitsConfig& outfitsConfig;
        const ProductCatalogue& productCatalogue;
        RewardEvents& rewardEvents;
        PurchaseEvents& purchaseEvents;
        PrefsManager& prefsManager;
        const Clock& clock;
    };
    Given<Needs> _needs;
    bool _isInUse = false;
    std::weak_ptr<OfferEvent> _offer;                  // that waits or shows
    LocalDay _day{};                                   // of the current item
    std::set<std::shared_ptr<OutfitItem>> _wornBefore; // this visit to the outfits
    Subscriptions _lifetime, _windowOpenedCycleDisposable;
};
BOOST_DESCRIBE_STRUCT(ItemsOfferController, (), ())
