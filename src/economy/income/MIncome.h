#pragma once
#include <memory>

#include "park/stations/StationType.h"

class BuildingComponent;
class IncomeBoosts;
class Infos;
class LevelConfig;
class MIncomeBoostSources;
class MRemoteConfig;
class MSpeed;
class ParkSession;
struct GlobalBuffStats;
struct IncomeBoostSource;
struct LevelStats;
struct MetaBuffStats;
struct OutfitBuffStats;

// Where all that multiplies the income of the running park meets.
class MIncome {
public:
    static constexpr float ShownAsDoubledFrom = 1.99f;

    void Construct(const MRemoteConfig& remotes, const LevelConfig& levelConfig, Infos& infos,
                   const LevelStats& levelStats, IncomeBoosts& boosts, const MSpeed& speed,
                   const GlobalBuffStats& globalBuffs, const OutfitBuffStats& outfitBuffs,
                   const MetaBuffStats& metaBuffs, MIncomeBoostSources& sources, ParkSession& session);
    static constexpr auto Inject = &MIncome::Construct;
    ~MIncome();

    float GetIncomeMultiplier(StationType type) const;      // of each payment there
    float GetIncomeMultiplierForUI(StationType type) const; // of what the park itself has
    float GetMetaProfitCoefficient() const;
    double IncomeOf(const BuildingComponent& building) const; // what one service there pays now
    double GetIncomePerSecond() const;
    bool IsDoubled() const;

    void SetAdBoost(bool state);
    void SetShopBoost(float multiplier, bool active); // an offer begins, or ends
    void ActivatePermanentX2Boost();

private:
    void UpdateAdBoostMultiplier();

    const MRemoteConfig* _remotes = nullptr;
    const LevelConfig* _levelConfig = nullptr;
    Infos* _infos = nullptr;
    const LevelStats* _levelStats = nullptr;
    IncomeBoosts* _boosts = nullptr;
    const MSpeed* _speed = nullptr;
    const GlobalBuffStats* _globalBuffs = nullptr;
    const OutfitBuffStats* _outfitBuffs = nullptr;
    const MetaBuffStats* _metaBuffs = nullptr;
    MIncomeBoostSources* _sources = nullptr;
    std::shared_ptr<IncomeBoostSource> _permanentSource; // listed while this park runs
    bool _adBoostActive = false;
};
