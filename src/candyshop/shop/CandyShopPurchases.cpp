#include "analytics/MAnalytics.h"
#include "engine/content/Services.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"

// Reports tell what is bought in the candy park apart from the others.
class CandyShopPurchases : public BuildingPurchases {
public:
    using Super = BuildingPurchases;

private:
    void ReportUnlocked(const BuildingComponent& building) const override { Report(building); }
    void ReportUpgraded(const BuildingComponent& building, bool) const override { Report(building); }
    void Report(const BuildingComponent& building) const {
        _needs->mAnalytics.OnCandyStationUpgraded(building.CurrentLvl(), building.StationType());
    }

    friend Container;
    struct Needs {
        MAnalytics& mAnalytics;
    };
    Given<Needs> _needs;
};
static const ServiceKind<CandyShopPurchases, BuildingPurchases> candyShopPurchasesKind;
