#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class Animator;
class CapsuleCollider;
class Clock;
class EmployeeOutfitInfo;
class MAudio;
class MInventory;
class ParticleSystem;

// The player's worker on the street, in whatever he wears. He runs on the spot, and leans forward in a dash.
class IdleRunningCharacter : public Component {
public:
    Ref<Object> _headPoint;   // what he gets shows there
    Ref<Object> _bubblePoint; // what he says
    Ref<Animator> _animator;  // with a number WalkSpeed, and a state Idle
    Ref<EmployeeOutfitInfo> _outfitInfo;
    Ref<CapsuleCollider> _collider; // touches coins
    std::vector<ParticleSystem*> _dashEffects;
    Ref<Object> _wind;                            // there in a dash
    float _walkRotation = 1.1f, _runRotation = 7; // degrees that he turns out of the middle
    float _runLean = 12;                          // degrees forward, in a full dash

    void Initialize();                 // he comes, dressed, and runs
    void SetRunningSpeed(float speed); // of the road without a dash, in units a second: below 4 he walks more and more
    void SetAcceleration(float multiplier, float t); // of his legs at full speed; how far he is from there
    void SwitchAccelerationParticleTo(bool isActive) const;
    void SetIdle();

    const CapsuleCollider& Body() const { return *_collider; }
    float CurrencyCollectionZ() const; // where he reaches what lies on the road
    Object& HeadPoint() const { return *_headPoint; }
    Object& BubblePoint() const { return *_bubblePoint; }

    void Update() override;

private:
    friend Container;
    struct Needs {
        MInventory& mInventory;
        MAudio& mAudio;
        const Clock& clock;
    };
    Given<Needs> _needs;
    float _speed = 4; // of the road
    float _timer = 0; // seconds since his last step
    bool _isWalk = false;
};
BOOST_DESCRIBE_STRUCT(IdleRunningCharacter, (),
                      (_headPoint, _bubblePoint, _animator, _outfitInfo, _collider, _dashEffects, _wind, _walkRotation,
                       _runRotation, _runLean))
