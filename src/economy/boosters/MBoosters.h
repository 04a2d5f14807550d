#pragma once
#include <list>
#include <map>

#include "economy/boosters/BoosterBase.h"
#include "engine/scene/Given.h"

class CandyShopEvents;
class CloudBootstrapPart;
class MAfkTimer;
class PhaseList;
class PrefsManager;
class Templates;

// The player's boosters, or power-ups. Each change is saved at once.
class MBoosters {
public:
    static constexpr float UpgradeDiscount = 0.25f; // of a level upgrade's price, while a coupon works

    void Construct(Templates& templates, PhaseList& phases, CloudBootstrapPart& cloudBootstrapPart,
                   MAfkTimer& mAfkTimer);
    static constexpr auto Inject = &MBoosters::Construct;

    BoosterBase& GetBooster(BoosterType type); // to be kept for good
    void AddBooster(BoosterType type, int amount) { GetBooster(type).AddBoosters(amount); }

    // Of a kind that is limited: how many can still be bought in this candy event.
    int CurrentTries(BoosterType type) const;
    void DecreaseTries(BoosterType type);
    void ResetTries(); // the next event

private:
    void LoadBoosters();
    void EndThoseOver();
    BoosterBase& Add(const BoosterJson& saved);
    void SaveBoosters() const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        CandyShopEvents& candyShopEvents;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::map<BoosterType, BoosterConfig> _boostersConfig;
    std::list<BoosterBase> _boosters;
    Subscriptions _lifetime;
};
