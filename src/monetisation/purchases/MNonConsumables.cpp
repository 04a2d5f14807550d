/*
 * Switches on what is bought for good, from four sides: the saves at the start, a reloaded cloud
 * game, a copy given to TakeFrom, and a successful purchase. Bundles are units themselves and pass
 * their activation on to their parts. Nothing here switches a unit off. Work that may touch
 * several units runs in one PrefsManager::Batch.
 */
#include "monetisation/purchases/MNonConsumables.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "monetisation/purchases/MIAPManager.h"
#include "platform/store/IProductCatalogue.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/CloudBootstrapPart.h"

static const ServiceKind<MNonConsumables> mNonConsumablesKind;

void MNonConsumables::NoAdsAndIncomeNonConsumable::Activate() {
    NonConsumableUnit::Activate();
    _mNonConsumables.GetUnit<NoAdsNonConsumable>().Activate();
    _mNonConsumables.GetUnit<PermanentIncomeNonConsumable>().Activate();
}

void MNonConsumables::UltimateBigOfferNonConsumable::Activate() {
    NonConsumableUnit::Activate();
    // This bundle contains the other one, so a single call reaches all five units.
    _mNonConsumables.GetUnit<NoAdsAndIncomeNonConsumable>().Activate();
    _mNonConsumables.GetUnit<UltimateOfferNonConsumable>().Activate();
}

MNonConsumables::MNonConsumables(MIAPManager& miapManager, const IProductCatalogue& catalogue, PrefsManager& prefs,
                                 CloudBootstrapPart& cloud)
    : _miapManager(miapManager), _catalogue(catalogue), _prefs(prefs) {
    _units.push_back(std::make_unique<NoAdsNonConsumable>(prefs));
    _units.push_back(std::make_unique<PermanentIncomeNonConsumable>(prefs));
    _units.push_back(std::make_unique<UltimateOfferNonConsumable>(prefs));
    _units.push_back(std::make_unique<NoAdsAndIncomeNonConsumable>(prefs, *this));
    _units.push_back(std::make_unique<UltimateBigOfferNonConsumable>(prefs, *this));
    // Only after every unit is in the list: a bundle looks up its parts with GetUnit, which throws
    // if one is missing.
    ActivateAgain();
    _lifetime.Add(
        miapManager.PurchaseSucceeded.Subscribe([this](const StoreProduct& product) { OnProductSucceeded(product); }));
    _lifetime.Add(cloud.CloudGameReload.Subscribe([this] { ActivateAgain(); }));
}

void MNonConsumables::ActivateAgain() {
    const PrefsManager::Batch together(_prefs);
    _unitsUpdated.Set(false);
    for (const auto& unit : _units)
        if (unit->Activated()) unit->Activate();
    _unitsUpdated.Set(true);
}

bool MNonConsumables::HasUnit(std::string_view productID) const {
    return std::ranges::any_of(_units, [productID](const auto& unit) { return unit->ProductID() == productID; });
}

void MNonConsumables::KeepIn(CloudRecord& copy) const {
    for (const auto& unit : _units)
        if (unit->Activated()) copy[std::string(unit->PrefUnitActivated())] = "1";
}

void MNonConsumables::TakeFrom(const CloudRecord& copy) {
    const PrefsManager::Batch together(_prefs);
    // The key alone counts, not its value. What is on here and missing in the copy stays on, and a
    // part that a bundle has just switched on is skipped.
    for (const auto& unit : _units)
        if (copy.contains(std::string(unit->PrefUnitActivated())) && !unit->Activated()) unit->Activate();
}

// The unit works at once. All else that the product brings is given by whoever takes it; a restored one brings nothing
// else.
void MNonConsumables::OnProductSucceeded(const StoreProduct& product) {
    // A restored purchase is noted as taken in the same batch that switches its units on.
    const PrefsManager::Batch together(_prefs);
    const Product* known = _catalogue.Find(product.id);
    bool isOurs = false;
    for (const auto& unit : _units) {
        // A product can bring units under other ids through its activates list. One that the
        // catalogue doesn't know still matches by its own id.
        const bool comesWithIt = known && std::ranges::count(known->activates, unit->ProductID()) > 0;
        if (unit->ProductID() != product.id && !comesWithIt) continue;
        unit->Activate();
        isOurs = true;
    }
    if (isOurs && product.isRestored) _miapManager.TakePurchasedProduct(product);
}
