#pragma once
#include "core/systems/BaseSystem.h"
#include "park/buildings/BuildingInfo.h"
#include "park/tips/TipsInfo.h"

class MIncome;
class Random;
struct GlobalBuffStats;
struct LevelStats;

// Puts tips into the jars, and what was collected into the park's money.
class STipsInfo : public BaseSystem<TipsInfo, BuildingInfo> {
public:
    void Construct(const MIncome& income, LevelStats& levelStats, const GlobalBuffStats& globalBuffs, Random& random);
    static constexpr auto Inject = &STipsInfo::Construct;

private:
    void OnInfoRegistered(TipsInfo& info) override;
    void TryAddTip(TipsInfo& info) const;
    double CalculateTip() const;
    void TryToCollectTip(TipsInfo& info) const;

    const MIncome* _mIncome = nullptr;
    LevelStats* _levelStats = nullptr;
    const GlobalBuffStats* _globalBuffs = nullptr;
    Random* _random = nullptr;
};
