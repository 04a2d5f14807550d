#pragma once
#include <boost/describe.hpp>
#include <deque>
#include <functional>

#include "core/systems/UpdateProvider.h"
#include "engine/motion/ShownMotion.h"
#include "engine/motion/Tween.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/IPoolResetable.h"
#include "park/walking/PathMovementParameters.h"

class Random;
class Tweens;
class VisitorInfo;

// Takes a visitor along curves, one after the other: down a slide, into the pool, up a ladder.
class PathMovementModule : public UpdatableBehaviour, public IPoolResetable, public ShownMotion {
public:
    Ref<CharacterAnimator> _animator; // the one beside it when left out

    Signal<> SlideCompleted; // also after a flight

    void Construct();
    static constexpr auto Inject = &PathMovementModule::Construct;
    void Wake() override;
    void Enable() override;
    void Disable() override;

    void AddPath(const PathMovementParameters& path, float speed); // in units a second; begins when no other runs
    void SetCompleteCallback(std::function<void()> onComplete) { _onComplete = std::move(onComplete); }
    void SetVisitor(VisitorInfo& visitor);

    void PoolReset() override;
    void PoolSpawn() override;

    void Show(double) override { TurnAlong(); }

private:
    void SetOnPath(bool on);
    void OnProviderUpdate(float dt) override; // only while it is on a path: most people are on none
    void OnProviderFixedUpdate() override {}
    void OnProviderLateUpdate() override {}
    void SelectNextPath();
    void ProcessPath(float speed);
    void OnPathEnded();
    void TurnAlong(); // by as much as in all steps since the last time
    bool IsSwung() const { return _path.Trigger == PathTriggerType::Slide && _path.UseOffsettingModule; }
    Vec3 Swing(Vec3 forward) const; // outwards, where a slide bends
    Vec3 WantedPosition() const;
    Quat WantedRotation() const;

    friend Container;
    struct Needs {
        Random& random;
        Tweens& tweens;
        UpdateProvider& updateProvider;
    };
    Given<Needs> _needs;
    Ref<VisitorInfo> _visitorInfo; // its tube follows the pieces of the way
    std::function<void()> _onComplete;
    std::deque<std::pair<PathMovementParameters, float>> _params; // those to come, with their speeds
    PathMovementParameters _path;                                 // the one that runs
    PathTriggerType _lastTriggeredPath = PathTriggerType::Default;
    Tween _running;
    bool _onPath = false;
    float _t = 0;         // part of the path
    float _distance = 0;  // along the path, in the last step
    int _stepsToTurn = 0; // since it last turned
    float _weight = 1;    // how far this visitor is carried outwards
};
BOOST_DESCRIBE_STRUCT(PathMovementModule, (), (_animator))
