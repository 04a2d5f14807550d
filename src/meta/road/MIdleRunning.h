#pragma once
#include <optional>
#include <vector>

#include "engine/content/Templates.h"
#include "meta/road/coins/IdleRunningCurrencyController.h"
#include "meta/running/IdleRunningAccelerator.h"
#include "meta/street/StreetPlace.h"

class BaseUI;
class DashBalance;
class Dashes;
class IdleRunningCamera;
class IdleRunningConfig;
class IdleRunningLevel;
class IdleRunningScreen;
class MVibration;

// The endless runner: the player's worker on the street, with all that happens there. Rules say how far he has come and
// what that brings; here it is seen.
class MIdleRunning : public StreetPlace {
public:
    using Super = StreetPlace;
    std::vector<TemplateOf<IdleRunningLevel>> _levelTemplates; // by run; later ones are as the last
    TemplateOf<IdleRunningCharacter> _characterTemplate;
    Ref<IdleRunningCamera> _camera;
    Ref<IdleRunningCurrencyController> _runningCurrencyController;

    void OnAwake() override;
    void Update() override;
    void Disable() override; // also when the street goes in the middle of a run
    void Dispose() override;

    IdleRunningCamera& Camera() const { return *_camera; }
    const IdleRunningAccelerator& Accelerator() const { return *_accelerator; }
    Vec2 BubblePlace() const; // on the screen: of what the runner says

private:
    void BuildStreet();
    void FollowRun();
    void FollowScreen();
    void Accelerate();
    void AnimateEnding();
    void WatchEnding();
    void StopAtDoor();
    void GoIn();
    void OnCurrencyGot(const IdleRunningCurrencyController::Picked& currency);
    void BurstBag(const IdleRunningCurrencyController::Picked& bag) const;
    void ShowCollected(Vec2 from) const;
    Vec2 OnScreen(Vec3 place) const;

    friend Container;
    struct Needs {
        const IdleRunningConfig& idleRunningConfig;
        const IdleRunningProgress& idleRunningProgress;
        IdleCurrencyController& idleCurrencyController;
        Dashes& dashes;
        Templates& templates;
        BaseUI& baseUI;
        Tweens& tweens;
        MAudio& mAudio;
        MVibration& mVibration;
        const Clock& clock;
    };
    Given<Needs> _needs;
    int _lastRun = -1; // for which the street was begun
    Ref<IdleRunningLevel> _level;
    Ref<IdleRunningCharacter> _character;
    std::optional<IdleRunningAccelerator> _accelerator;
    IdleRunningScreen* _screen = nullptr;
    bool _isAtDoor = false, _isStopping = false, _isGoingIn = false;
    Subscriptions _stay;
};
BOOST_DESCRIBE_STRUCT(MIdleRunning, (StreetPlace),
                      (_levelTemplates, _characterTemplate, _camera, _runningCurrencyController))
