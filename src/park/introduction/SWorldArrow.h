/*
 * Declares the hint system and two infos that place its arrows from content. WorldArrowInfo gives
 * the points of the first park, which the system uses when the introduction calls for them, while
 * an ArrowPlaceInfo shows its arrow on registering and hides it on removal. Other code can show
 * and hide arrows directly; both ways share one map with one slot for each usage.
 */
#pragma once
#include <boost/describe.hpp>
#include <map>

#include "core/systems/BaseSystem.h"
#include "engine/content/Templates.h"
#include "park/employees/UnpackingInfo.h"
#include "park/introduction/GameStartInfo.h"
#include "ui/elements/UIArrow.h"

class GameStats;
class MCamera;
class MPool;
class MUI;
class PrefsManager;

// The usage is the key of an arrow and also decides its offset and whether it is turned upside
// down.
enum class WorldArrowUsage { Reception = 0, Slide = 1, Investor = 2, Packing = 3, NextStep = 4, ClawMachine = 5 };
BOOST_DESCRIBE_ENUM(WorldArrowUsage, Reception, Slide, Investor, Packing, NextStep, ClawMachine)

// Where the arrows of the first park hang.
class WorldArrowInfo : public BaseInfo<WorldArrowInfo> {
public:
    Ref<Object> _receptionPoint, _slidePoint;
    // Its level and skins decide whether the start of a skin selection hides the slide's arrow.
    Ref<BuildingInfo> _slide;
    Ref<GameStartInfo> _gameStartInfo;
};
BOOST_DESCRIBE_STRUCT(WorldArrowInfo, (), (_receptionPoint, _slidePoint, _slide, _gameStartInfo))

// An arrow hangs here for as long as its object is shown.
class ArrowPlaceInfo : public BaseInfo<ArrowPlaceInfo> {
public:
    // Places with the same usage share one slot: while it is filled, a further place adds no
    // arrow.
    WorldArrowUsage _usage = WorldArrowUsage::NextStep;
};
BOOST_DESCRIBE_STRUCT(ArrowPlaceInfo, (), (_usage))

// Hints: hangs an arrow over what the player should tap next.
class SWorldArrow : public BaseSystem<WorldArrowInfo, ArrowPlaceInfo, UnpackingInfo> {
public:
    // BoxAppeared is raised once the arrow hangs, BoxUnpacking just before it is taken away.
    Signal<> BoxAppeared, BoxUnpacking; // the first box of an employee

    void Construct(Templates& templates);
    static constexpr auto Inject = &SWorldArrow::Construct;

    void ShowArrow(WorldArrowUsage usage, Object& point);
    void HideArrow(WorldArrowUsage usage);
    void ShowArrowOnSlide();
    bool IsShown(WorldArrowUsage usage) const;

private:
    void OnInfoRegistered(WorldArrowInfo& info) override;
    void OnInfoRegistered(ArrowPlaceInfo& place) override { ShowArrow(place._usage, place.Owner()); }
    void OnInfoRemoved(ArrowPlaceInfo& place) override { HideArrow(place._usage); }
    void OnInfoRegistered(UnpackingInfo& info) override;
    void OnSystemDisable() override;
    void OnPackedAppeared(UnpackingInfo& info);

    friend Container;
    struct Needs {
        MPool& mPool;
        MUI& mUI;
        const MCamera& mCamera;
        PrefsManager& prefsManager;
        const GameStats& gameStats;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
    TemplateOf<UIArrow> _arrow;
    // An empty reference means hidden, the same as a missing key.
    std::map<WorldArrowUsage, Ref<UIArrow>> _arrows; // shown now
};
