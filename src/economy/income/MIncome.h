#pragma once
#include <memory>

#include "config/stations/StationType.h"
#include "engine/scene/Container.h"

class BuildingComponent;
class IncomeBoosts;
class Infos;
class LevelConfig;
class MIncomeBoostSources;
class MNonConsumables;
class MRemoteConfig;
class MSpeed;
class ParkSession;
struct GlobalBuffStats;
struct IncomeBoostSource;
struct LevelStats;
struct MetaBuffStats;
struct OutfitBuffStats;

// The income, or revenue, of the running park, also per second: where all that multiplies it meets.
class MIncome {
public:
    static constexpr float ShownAsDoubledFrom = 1.99f;

    void Construct(ParkSession& session, const MNonConsumables& bought);
    static constexpr auto Inject = &MIncome::Construct;
    ~MIncome();

    float GetIncomeMultiplier(StationType type) const;      // of each payment there
    float GetIncomeMultiplierForUI(StationType type) const; // what the park itself adds, without boosts and clothes
    float GetMetaProfitCoefficient() const;
    double IncomeOf(const BuildingComponent& building) const; // what one service there pays now
    double GetIncomePerSecond() const;
    bool IsDoubled() const;

    void SetAdBoost(bool state);
    void SetShopBoost(float multiplier, bool active); // an offer begins, or ends
    void ActivatePermanentX2Boost();                  // harmless twice

private:
    void UpdateAdBoostMultiplier();

    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
        const LevelConfig& levelConfig;
        Infos& infos;
        const LevelStats& levelStats;
        IncomeBoosts& incomeBoosts;
        const MSpeed& mSpeed;
        const GlobalBuffStats& globalBuffStats;
        const OutfitBuffStats& outfitBuffStats;
        const MetaBuffStats& metaBuffStats;
        MIncomeBoostSources& mIncomeBoostSources;
    };
    Given<Needs> _needs;
    std::shared_ptr<IncomeBoostSource> _permanentSource; // listed while this park runs
    bool _adBoostActive = false;
};
