#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

struct LevelStats;
struct UpgradedStationStat;

// The look of a building, and who chooses it.
class SkinController : public Component {
public:
    Signal<> EventSkinApplied, EventSkinSelectionStarted, EventSkinSelectionEnded;

    virtual bool HaveSkins() const = 0; // the player chooses when the building is built
    virtual void StartSkinSelection(bool firstTime, float delay) = 0;
    virtual void SetSkin(int index, bool immediate) = 0; // shows it
    virtual void ApplySkin(int index);                   // and keeps it
    virtual double GetIncomeModifier() const { return 1; }

    void Activate();

    void Construct(LevelStats& levelStats);
    static constexpr auto Inject = &SkinController::Construct;

protected:
    UpgradedStationStat& Saved() const;

private:
    LevelStats* _levelStats = nullptr;
};

// For buildings that have but one look.
class ConstSkinController : public SkinController {
public:
    bool HaveSkins() const override { return false; }
    void StartSkinSelection(bool firstTime, float delay) override;
    void SetSkin(int, bool) override {}
};
