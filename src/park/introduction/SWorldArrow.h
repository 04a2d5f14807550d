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

enum class WorldArrowUsage { Reception = 0, Slide = 1, Investor = 2, Packing = 3, NextStep = 4, ClawMachine = 5 };

// Where the arrows of the first park hang.
class WorldArrowInfo : public BaseInfo<WorldArrowInfo> {
public:
    Ref<Object> _receptionPoint, _slidePoint;
    Ref<BuildingInfo> _slide;
    Ref<GameStartInfo> _gameStartInfo;
};
BOOST_DESCRIBE_STRUCT(WorldArrowInfo, (), (_receptionPoint, _slidePoint, _slide, _gameStartInfo))

// Hangs an arrow over what a new player should tap next, once each.
class SWorldArrow : public BaseSystem<WorldArrowInfo, UnpackingInfo> {
public:
    Signal<> BoxAppeared, BoxUnpacking; // the first box of an employee

    void Construct(Templates& templates);
    static constexpr auto Inject = &SWorldArrow::Construct;

    void ShowArrow(WorldArrowUsage usage, Object& point);
    void HideArrow(WorldArrowUsage usage);
    void ShowArrowOnSlide();
    bool IsShown(WorldArrowUsage usage) const;

private:
    void OnInfoRegistered(WorldArrowInfo& info) override;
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
    };
    Given<Needs> _needs;
    TemplateOf<UIArrow> _arrow;
    std::map<WorldArrowUsage, Ref<UIArrow>> _arrows; // shown now
};
