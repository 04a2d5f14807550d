#pragma once
#include <boost/describe.hpp>
#include <map>
#include <string>
#include <string_view>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class Animator;
class Random;
class WalkableInfo;

enum class PhotozoneType { Mermaid = 0, Stingray = 1, Pirate = 2, Shark = 3, Muscleman = 4, Seal = 5 };
BOOST_DESCRIBE_ENUM(PhotozoneType, Mermaid, Stingray, Pirate, Shark, Muscleman, Seal)

enum class AnimationHardpointType { Broom = 0, Bow = 1, Sword = 2, BroomCarrying = 3 };
BOOST_DESCRIBE_ENUM(AnimationHardpointType, Broom, Bow, Sword, BroomCarrying)

// The one door through which a character's animation is set. One pose at most is asked for at a time: a newer one takes
// the place of one that has not begun.
class CharacterAnimator : public Component {
public:
    Animator* _animator = nullptr;      // of the body; the first one here or below when left out
    float _referenceCharacterSpeed = 4; // walking at this speed, in units a second,
    float _referenceWalkSpeed = 1;      // the steps play at this one
    float _maxWalkSpeed = 5;            // and never faster
    std::string _defaultController = "Person";
    std::string _tubesController = "PersonWithTube";       // while it has a tube
    std::map<AnimationHardpointType, Object*> _hardPoints; // where the body holds things

    void Construct();
    static constexpr auto Inject = &CharacterAnimator::Construct;
    void Wake() override;

    void SetIdle() { SetTrigger("Idle"); }
    void SetWalk() { SetTrigger("Walk"); }
    void SetSwimWalk() { SetTrigger("SwimWalk"); }
    void SetPush() { SetTrigger("Push"); }
    void SetSit() { SetTrigger("Sit"); }
    void SetMassage() { SetTrigger("Massage"); }
    void SetMassageProcessing() { SetTrigger("ProcessMassage"); }
    void SetSlideProcessing();
    void SetReceptionProcessing();
    void SetPhotozone(PhotozoneType type);
    void SetSunbed() { SetTrigger("Sunbed"); }
    void SetSunbedUp() { SetTrigger("SunbedUp"); }
    void SetTakingJacuzzi() { SetTrigger("TakingJacuzzi"); }
    void SetJacuzzi() { SetTrigger("Jacuzzi"); }
    void SetJacuzziUp() { SetTrigger("JacuzziUp"); }
    void SetYoga();
    void SetYogaUp() { SetTrigger("YogaEnd"); }
    void SetTrampoline() { SetTrigger("Trampoline"); }
    void SetAeroTube() { SetTrigger("AeroTube"); }
    void SetAeroTubeEnd() { SetTrigger("AeroTubeEnd"); }
    void SetClimbUp() { SetTrigger("ClimbUp"); }
    void SetClimbDown() { SetTrigger("ClimbDown"); }
    void SetClimbProcessing() { SetTrigger("ProcessClimb"); }
    void SetStartOfFlight() { SetTrigger("DoSupermanPose"); }
    void SetEndOfFlight() { SetTrigger("DoBombPose"); }
    void SetBroomstick() { SetTrigger("Broomstick"); }
    void SetArchery() { SetTrigger("Archery"); }
    void SetSwordPulling() { SetTrigger("SwordPull"); }
    void SetSwordSuccess() { SetTrigger("SwordPullSuccess"); }
    void SetWaving() { SetTrigger("Waving"); }
    void SetCooking() { SetTrigger("Cooking"); }
    void SetCarryItem() { SetTrigger("CarryItem"); } // in both hands, while it walks
    void SetLadder() { SetTrigger("Ladder"); }
    void SetPoolJump() { SetTrigger("PoolJump"); }
    void SetJoyJump() { SetTrigger("JoyJump"); }
    void SetTrigger(std::string_view name);
    Object& GetHardpoint(AnimationHardpointType type) const { return *_hardPoints.at(type); }

    void Subscribe(); // the steps follow the walking speed from now on
    void SetWalkSpeed(float characterSpeed);
    void SwitchTubesAnimator(bool withTube);
    void SetRandomIdle(int value); // 0 to 3
    float GetFloatValue(std::string_view name) const;
    void SetFloatValue(std::string_view name, float value);
    void MultiplySwimWalkSpeed(float by) { Multiply("WalkSpeed", by); }
    void MultiplyLadderSpeed(float by) { Multiply("Speed", by); }
    void MultiplyPoolJumpSpeed(float by) { Multiply("PoolJumpSpeed", by); }

private:
    void Multiply(std::string_view name, float by) { SetFloatValue(name, GetFloatValue(name) * by); }

    friend Container;
    struct Needs {
        Random& random;
    };
    Given<Needs> _needs;
    WalkableInfo* _walkable = nullptr;
    Subscription _speed;
};
BOOST_DESCRIBE_STRUCT(CharacterAnimator, (),
                      (_animator, _referenceCharacterSpeed, _referenceWalkSpeed, _maxWalkSpeed, _defaultController,
                       _tubesController, _hardPoints))
