#pragma once
#include <optional>

#include "core/systems/BaseSystem.h"
#include "park/income/MoneyStationInfo.h"
#include "park/income/SlideIncomeInfo.h"

class MAudio;
class MIncome;
class Random;
struct GlobalBuffStats;
struct LevelStats;
struct MetaBuffStats;
struct OutfitBuffStats;

// Money that was paid, for those who show it.
struct Payout {
    double amount = 0;
    double assistantShare = 0;                  // of that: what the assistant's clothes brought
    int multiplier = 1;                         // 2 or 3 when the visitor was in luck
    const IMoneyParticleOwner* owner = nullptr; // shows it
    StationType type = StationType::Default;    // where it was earned
    bool isDoubled = false, isPromoted = false, isInstant = false;
};

// Lets visitors pay: turns every finished service into money, the income of the park.
class SStationIncome : public BaseSystem<MoneyStationInfo, SlideIncomeInfo> {
public:
    Signal<Payout> Paid;

    // The visitor pays for one service there. Another kind may say whether it is promoted.
    void AddIncome(double income, TipsInfo* tips, const IMoneyParticleOwner& owner, VisitorInfo& visitor,
                   StationType type, std::optional<StationType> promotedWith = {}) const;

private:
    void OnInfoRegistered(MoneyStationInfo& info) override;
    void OnInfoRegistered(SlideIncomeInfo& info) override;
    int DrawMultiplier() const;
    double AssistantShare(double amount) const;

    friend Container;
    struct Needs {
        const MIncome& mIncome;
        LevelStats& levelStats;
        const GlobalBuffStats& globalBuffStats;
        const MetaBuffStats& metaBuffStats;
        const OutfitBuffStats& outfitBuffStats;
        Random& random;
        MAudio& mAudio;
    };
    Given<Needs> _needs;
};
