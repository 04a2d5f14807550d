/*
 * Declares the units that are bought for good and the service that owns them. Each unit joins a
 * store product id to a key: the id is matched against purchases, and the key marks the unit in
 * cloud copies. Features get a unit by its type through GetUnit, while purchases find it by its
 * id. The two bundles are nested classes that hold a reference back to the owner, through which
 * they reach their parts.
 */
#pragma once
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/reactive/Reactive.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Container.h"
#include "monetisation/purchases/NonConsumableUnit.h"
#include "platform/cloud/CloudRecord.h"
#include "saves/PrefKey.h"

class CloudBootstrapPart;
class IProductCatalogue;
class MIAPManager;
struct StoreProduct;

class NoAdsNonConsumable : public NonConsumableUnit {
    // KeepIn writes this string into cloud copies and TakeFrom looks for it there, so with another
    // one the unit would be missed in copies made before. Being static, it outlives every view
    // that PrefUnitActivated returns.
    static inline const PrefKey<int> Key{"mega_skin_monster_track"};

public:
    using NonConsumableUnit::NonConsumableUnit;
    // Compared character by character with the id of the purchased product and with the activates
    // lists of the catalogue.
    const char* ProductID() const override { return "com.vantrell.splashvale.no_ads"; }
    std::string_view PrefUnitActivated() const override { return Key; }
};

class PermanentIncomeNonConsumable : public NonConsumableUnit { // twice as much of all money
    static inline const PrefKey<int> Key{"permanent_x2_boost"};

public:
    using NonConsumableUnit::NonConsumableUnit;
    const char* ProductID() const override { return "com.vantrell.splashvale.permanent_x2"; }
    std::string_view PrefUnitActivated() const override { return Key; }
};

class UltimateOfferNonConsumable : public NonConsumableUnit { // what others get for an ad is free
    static inline const PrefKey<int> Key{"sock_bland_beam_particle"};

public:
    using NonConsumableUnit::NonConsumableUnit;
    const char* ProductID() const override { return "com.vantrell.splashvale.big_boss_offer_level_2"; }
    std::string_view PrefUnitActivated() const override { return Key; }
};

// All that is bought for good. A feature asks for its unit:
//
//     auto& noAds = needs.mNonConsumables.GetUnit<NoAdsNonConsumable>();
//     if (noAds.Activated()) Hide();
//     _lifetime.Add(noAds.UnitActivated.Subscribe([this] { Hide(); }));
class MNonConsumables {
public:
    // Only declared here and defined below, once the owner they refer to is complete.
    class NoAdsAndIncomeNonConsumable;
    class UltimateBigOfferNonConsumable;

    MNonConsumables(MIAPManager& miapManager, const IProductCatalogue& catalogue, PrefsManager& prefs,
                    CloudBootstrapPart& cloud);

    template <class T>
    T& GetUnit() const {
        // Goes through the list until a unit has the asked type, so a new unit class has to be
        // added in the constructor too, or this throws. The method is const but hands out a unit
        // that can be changed; bundles rely on it, as they hold the owner as const.
        for (const auto& unit : _units)
            if (auto* found = dynamic_cast<T*>(unit.get())) return *found;
        throw std::logic_error("no such unit");
    }
    bool HasUnit(std::string_view productID) const;
    // Whichever copy of the saves the player goes on with: what either has was paid for.
    void KeepIn(CloudRecord& copy) const;
    void TakeFrom(const CloudRecord& copy);
    // Goes to false and back to true with each new activation round, so a feature can wait for
    // true before it reads several units.
    const Reactive<bool>& UnitsUpdated() const { return _unitsUpdated; } // false while they are switched on again

private:
    void ActivateAgain();
    void OnProductSucceeded(const StoreProduct& product);

    MIAPManager& _miapManager;
    const IProductCatalogue& _catalogue;
    PrefsManager& _prefs;
    // The units lie behind pointers, so references from GetUnit stay valid when the vector grows.
    std::vector<std::unique_ptr<NonConsumableUnit>> _units;
    Reactive<bool> _unitsUpdated;
    // Declared last and so destroyed first: the subscriptions go before the units that their
    // handlers use.
    Subscriptions _lifetime;
};

// No ads, and twice the income.
class MNonConsumables::NoAdsAndIncomeNonConsumable : public NonConsumableUnit {
    static inline const PrefKey<int> Key{"deserve_can_nerve_composer"};

public:
    // The owner is still being built when it passes itself in, so the constructor only keeps the
    // reference; the parts are looked up in Activate.
    NoAdsAndIncomeNonConsumable(PrefsManager& prefs, const MNonConsumables& all)
        : NonConsumableUnit(prefs), _mNonConsumables(all) {}
    const char* ProductID() const override { return "com.vantrell.splashvale.boostx2"; }
    std::string_view PrefUnitActivated() const override { return Key; }
    void Activate() override;

private:
    const MNonConsumables& _mNonConsumables;
};

// All of it.
class MNonConsumables::UltimateBigOfferNonConsumable : public NonConsumableUnit {
    static inline const PrefKey<int> Key{"puzzle_level_use_harder"};

public:
    UltimateBigOfferNonConsumable(PrefsManager& prefs, const MNonConsumables& all)
        : NonConsumableUnit(prefs), _mNonConsumables(all) {}
    const char* ProductID() const override { return "com.vantrell.splashvale.big_boss_offer_level_1"; }
    std::string_view PrefUnitActivated() const override { return Key; }
    // Activates itself, then the smaller bundle, which goes on to its own two parts, and then the
    // remaining unit.
    void Activate() override;

private:
    const MNonConsumables& _mNonConsumables;
};
