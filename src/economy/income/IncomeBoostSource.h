#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/reactive/Reactive.h"

// An income boost that runs, as the player sees it in the list under the money.
struct IncomeBoostSource {
    enum class BoostType { AdBoost = 0, ShopBoost = 1, PermanentBoost = 2, VaultBoost = 3, OutfitsBoost = 4 };

    virtual ~IncomeBoostSource() = default;
    BoostType Type = BoostType::AdBoost;
    std::string Icon, Description;     // a picture, or a model for what gives a percentage; a term
    Reactive<float> Multiplier{1};     // hidden up to 1.01
    std::function<float()> Duration;   // seconds left; none: it doesn't end by itself
    std::function<float()> Percentage; // shown in place of the multiplier
    bool IsStackable = false;          // a second one of the type only prolongs the first
};

// Lists the boosts for display. What they do to the income is the business of their owners.
class MIncomeBoostSources {
public:
    using Source = std::shared_ptr<IncomeBoostSource>;

    MIncomeBoostSources();

    const std::vector<Source>& BoostSources() const { return _sources; }
    Signal<Source> BoostSourceRegistered, BoostSourceDisposed; // raised by whoever owns the boost

private:
    void RegisterBoostSource(const Source& source);

    std::vector<Source> _sources;
    Subscriptions _subscriptions;
};
