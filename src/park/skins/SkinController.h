#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "config/BuildingSkinsConfig.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class MAnalytics;
class MCamera;
class MInterstitials;
class MRemoteConfig;
class MUI;
class ParkMarks;
class RunningLevel;
class SkinsInfo;
struct LevelStats;
struct UpgradedStationStat;

// The look of a building with all its spots, and who chooses it. It is kept with the park's statistics.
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

// For buildings whose look the player chooses: the camera comes close, and the building shows each look in turn.
class SelectionSkinController : public SkinController {
public:
    using Super = SkinController;

    bool HaveSkins() const override { return true; }
    void Measure() override;
    void StartSkinSelection(bool firstTime, float delay) override;

private:
    float SizeForCamera() const;
    Task<> EnableSkinSelection(double delay);
    void OnSkinSelected(int index);
    void OnSkinApplied(int index);

    friend Container;
    struct Needs {
        MUI& mUI;
        MCamera& mCamera;
        MAnalytics& mAnalytics;
        ParkMarks& parkMarks;
        MInterstitials& mInterstitials;
        const MRemoteConfig& mRemoteConfig;
    };
    Given<Needs> _needs;
    Ref<Object> _cameraPoint; // the middle of the building
    Vec3 _size{0};            // of the building
    bool _firstTime = false;  // the building is new
    Subscriptions _choosing;
};
