/*
 * Reports purchases of buildings to the analytics of the candy event. It overrides the two
 * reporting hooks of BuildingPurchases, and both end in Report, which sends a level and the
 * station type.
 */
#include "analytics/events/CandyShopEvents.h"
#include "engine/content/Services.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"

// Reports tell what is bought in the candy park apart from the others.
class CandyShopPurchases : public BuildingPurchases {
public:
    using Super = BuildingPurchases;

private:
    void ReportUnlocked(const BuildingComponent& building) const override { Report(building, 1); } // once it is built
    // The level is read from the building during the call, so it must have been raised by then.
    // The flag makes no difference here.
    void ReportUpgraded(const BuildingComponent& building, bool) const override {
        Report(building, building.CurrentLvl());
    }
    void Report(const BuildingComponent& building, int level) const {
        _needs->candyShopEvents.OnCandyStationUpgraded(level, building.StationType());
    }

    friend Container;
    struct Needs {
        CandyShopEvents& candyShopEvents;
    };
    Given<Needs> _needs;
};
static const ServiceKind<CandyShopPurchases, BuildingPurchases> candyShopPurchasesKind;
