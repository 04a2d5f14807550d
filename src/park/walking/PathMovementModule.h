#pragma once
#include <boost/describe.hpp>
#include <deque>
#include <functional>

#include "core/systems/UpdateProvider.h"
#include "engine/motion/ShownMotion.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/IPoolResetable.h"
#include "park/walking/PathMovementParameters.h"

class Random;
class VisitorInfo;

// Takes a visitor along curves, one after the other: down a slide, swimming through the pool, up a ladder.
class PathMovementModule : public UpdatableBehaviour, public IPoolResetable, public ShownMotion {
public:
    CharacterAnimator* _animator = nullptr; // the one beside it when left out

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

    void Show(double time) override;
    void MoveAlong(); // to where it is by now: between the ends of a path it only moves for whoever wants to see it

private:
    void SetOnPath(bool on);
    void OnProviderUpdate(float dt) override; // at the end of its path
    void OnProviderFixedUpdate() override {}
    void OnProviderLateUpdate() override {}
    void SelectNextPath();
    void ProcessPath(float speed);
    void WaitForItsEnd();
    float DistanceAt(double time) const; // along the path, of the point that it follows
    void PlaceAlong(double time);
    void TurnAlong(double time); // by as much as in all steps since the last time
    bool IsSwung() const { return _path.Trigger == PathTriggerType::Slide && _path.UseOffsettingModule; }
    Vec3 Swing(Vec3 forward, float distance) const; // outwards, where a slide bends
    Vec3 PositionAt(float distance) const;
    Quat RotationAt(float distance) const;

    friend Container;
    struct Needs {
        const Clock& clock;
        Random& random;
        UpdateProvider& updateProvider;
    };
    Given<Needs> _needs;
    Ref<VisitorInfo> _visitorInfo; // its tube follows the pieces of the way
    std::function<void()> _onComplete;
    std::deque<std::pair<PathMovementParameters, float>> _params; // those to come, with their speeds
    PathMovementParameters _path;                                 // the one that runs
    PathTriggerType _lastTriggeredPath = PathTriggerType::Default;
    bool _onPath = false;
    double _began = 0, _delayEnds = 0, _ends = 0; // game time
    Vec3 _startPosition{0};                       // as this path began
    double _turnedAt = 0;                         // game time
    float _weight = 1;                            // how far this visitor is carried outwards
};
BOOST_DESCRIBE_STRUCT(PathMovementModule, (), (_animator))
