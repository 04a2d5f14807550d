#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "config/BuildingSkinsConfig.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class RunningLevel;
class SkinsInfo;
struct LevelStats;
struct UpgradedStationStat;

// The skin, or look, of a building with all its spots, and who chooses it. It is kept with the park's statistics.
class SkinController : public Component {
public:
    Signal<> EventSkinApplied, EventSkinSelectionStarted, EventSkinSelectionEnded;

    virtual bool HaveSkins() const = 0; // the player chooses when the building is built
    virtual void Measure() {}           // while all of its parts are where they belong
    virtual void StartSkinSelection(bool firstTime, float delay) = 0;

    void SetSkin(int index, bool immediate); // shows it
    void ApplySkin(int index);               // and keeps it
    void Activate();                         // shows what was kept
    int SkinIndex() const;
    const SkinData& CurrentSkin() const; // the one that was applied; that of a building with but one look is empty
    const std::vector<SkinData>& Skins() const { return _skinsConfig._skins; }
    double GetIncomeModifier() const; // of the look that was applied
    std::string StationName() const;  // as reports name it

    void Construct(const RunningLevel& runningLevel);
    static constexpr auto Inject = &SkinController::Construct;

protected:
    UpgradedStationStat& Saved() const;

private:
    friend Container;
    struct Needs {
        LevelStats& levelStats;
    };
    Given<Needs> _needs;
    std::vector<SkinsInfo*> _skinsInfos;
    BuildingSkinsConfig _skinsConfig;
};

// For buildings that have but one look.
class ConstSkinController : public SkinController {
public:
    bool HaveSkins() const override { return false; }
    void StartSkinSelection(bool firstTime, float delay) override;
};
