/*
 * Plays one visit to the running street, from OnAwake to Dispose. Update drives the accelerator,
 * which gives the speed for the road and the runner's legs, while changes in IdleRunningProgress
 * bring dashes, new stages and the ending. At the door the runner stops, and GoIn leads on to the
 * next place. A visit is left through Exited or, after GoIn, through Transited. The optional
 * _accelerator also marks that a visit is going on: Update and Dispose do nothing without it.
 */
#include "meta/road/MIdleRunning.h"

#include <algorithm>
#include <numbers>

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Button.h"
#include "engine/world/camera/Camera.h"
#include "meta/road/coins/CurrencySpawner.h"
#include "meta/road/runner/IdleRunningCamera.h"
#include "meta/road/runner/IdleRunningCharacter.h"
#include "meta/road/track/BaseLevelEnding.h"
#include "meta/road/track/IdleRunningLevel.h"
#include "meta/road/window/CurrencyUIAnimator.h"
#include "meta/road/window/IdleCurrencyPopup.h"
#include "meta/road/window/IdleRunningAccelerationButton.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/running/Dashes.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningConfig.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/street/BossRunningTransitionScreen.h"
#include "ui/base/BaseUI.h"

static const ContentKind<MIdleRunning> mIdleRunningKind;

static constexpr int CoinsInBag = 8;        // seven in a ring, one in its middle
static const Vec3 AtHisSide{1.2f, 0.5f, 0}; // from what he picks up: there it is seen before it flies to its counter

// The street and the runner stay until Wharf Street is loaded again: whoever comes back goes on where he was.
void MIdleRunning::BuildStreet() {
    const int run = _needs->idleRunningProgress.CurrentLevel().Get();
    // The same run as last time leaves the street untouched, with its place and its coins. The
    // first visit always gets past this, as _lastRun starts at -1.
    if (std::exchange(_lastRun, run) == run) return;
    _runningCurrencyController->Spawner().Reset();
    if (!_level) {
        // With three templates, runs 0, 1 and 2 take their own and run 7 takes the last. The list
        // must not be empty, since size() - 1 would wrap around. A street that already stands is
        // kept for a later run and only set up anew below.
        const std::size_t street = std::min(static_cast<std::size_t>(run), _levelTemplates.size() - 1);
        _level = _needs->templates.Instantiate(_levelTemplates[street], Owner());
        _level->Owner().SetActive(true);
        _character = _needs->templates.Instantiate(_characterTemplate, _level->CharacterPoint());
        _character->Owner().SetActive(true);
    }
    _level->Ending().ResetEnding();
    _level->Initialize(_needs->idleRunningProgress.Stage().Get());
}

void MIdleRunning::OnAwake() {
    Owner().SetActive(true);
    BuildStreet();
    _needs->idleCurrencyController.DisableAutoMode(); // coins on the road bring it now
    _isAtDoor = _isStopping = _isGoingIn = false;
    // The accelerator is made anew for each visit, and before FollowRun, which subscribes to its
    // signals.
    _accelerator.emplace(_needs->idleRunningConfig, _level->CurrentStage()._speed);
    _character->Initialize();
    _character->SetRunningSpeed(_level->CurrentStage()._speed);
    _camera->Initialize(_level->_sky, _level->_haze);
    _runningCurrencyController->Begin(*_level, *_character, *_accelerator);

    _screen = &_needs->baseUI.GetWindow<IdleRunningScreen>();
    FollowRun();
    FollowScreen();
    _screen->Open();
    // A run completed before this visit gets no last dash: the ending is put in its final state at
    // once and the runner stands at the door. StopAtDoor needs _screen and the accelerator, so
    // this comes after both are there.
    if (_needs->idleRunningProgress.IsLevelCompleted().Get()) {
        _runningCurrencyController->Spawner().HideAllSpawned();
        _level->Ending().EndImmediate();
        StopAtDoor();
    }
    _needs->dashes.Begin();
}

void MIdleRunning::FollowRun() {
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    _stay.Add(progress.AccelerationAmount().SubscribeChanges([this](int) { Accelerate(); }));
    _stay.Add(progress.Stage().SubscribeChanges([this](int stage) {
        // The level changes first, because both speeds below are read from its current stage.
        _level->ChangeStage(stage);
        _accelerator->SetSpeed(_level->CurrentStage()._speed);
        _character->SetRunningSpeed(_level->CurrentStage()._speed);
    }));
    _stay.Add(progress.IsLevelCompleted().SubscribeChanges([this](bool isCompleted) {
        if (isCompleted) AnimateEnding();
    }));
    _stay.Add(_accelerator->Accelerated.Subscribe([this] {
        _character->SwitchAccelerationParticleTo(true);
        _camera->SwitchToRun();
    }));
    _stay.Add(_accelerator->SlowingDown.Subscribe([this] {
        _character->SwitchAccelerationParticleTo(false);
        _camera->SwitchToWalk();
    }));
    _stay.Add(_runningCurrencyController->CurrencyGot.Subscribe(
        [this](const IdleRunningCurrencyController::Picked& currency) { OnCurrencyGot(currency); }));
}

void MIdleRunning::FollowScreen() {
    BaseUI& ui = _needs->baseUI;
    _stay.Add(_screen->Exited.Subscribe([this] {
        // Once he is going in, the sequence in GoIn does the clearing up and raises Transited;
        // leaving here too would end the visit twice.
        if (_isGoingIn) return;
        Dispose();
        Exited.Raise();
    }));
    _stay.Add(_screen->AccelerationButton().Transited.Subscribe([this] { GoIn(); }));
    _stay.Add(_screen->OpenCurrencyButton().Clicked.Subscribe([this, &ui] {
        if (!_isGoingIn) ui.ShowWindowByFade<IdleCurrencyPopup>();
    }));
    _stay.Add(ui.GetWindow<IdleCurrencyPopup>().Collected.Subscribe([this](Vec2 from) { ShowCollected(from); }));
}

void MIdleRunning::Accelerate() {
    _accelerator->Accelerate();
    _needs->mVibration.PlayVibro(VibroEvent::RunningAcceleration);
    _needs->mAudio.PlaySound(AudioEvent::ClickDashSpeed);
}

void MIdleRunning::Update() {
    // At the door the accelerator has been disposed of and the road must stand still, though the
    // visit goes on until the player leaves.
    if (!_accelerator || _isAtDoor) return;
    const float seconds = _needs->clock.DeltaTime();
    // The accelerator moves on before its progress and multiplier are read, so legs and road use
    // the values of this frame.
    _accelerator->Update(seconds);
    const float legs = _needs->idleRunningConfig._accelerationMultiplier / 1.1f; // a little slower than the road
    _character->SetAcceleration(legs, _accelerator->DashProgress());
    // Speed times multiplier times seconds is the step of this frame: 4 units a second at a
    // multiplier of 1.5 give 0.3 units in 0.05 seconds.
    _level->Move(_level->CurrentStage()._speed * _accelerator->SpeedMultiplier() * seconds);
    // Checked after the move, so the distance to the door already includes this step.
    if (_level->Ending().IsActiveNow.Get()) WatchEnding();
}

// The last dash is as long as the way to the door.
void MIdleRunning::AnimateEnding() {
    _runningCurrencyController->Spawner().BringStageRewardsToEnd();
    _level->Ending().AnimateEnding();
    _screen->AccelerationButton().IsEndingNow.Set(true);
    // The distance is taken after the ending has been started, and the last dash is measured by
    // it.
    _accelerator->AccelerateLastTime(_level->Ending().RequiredDistance());
}

void MIdleRunning::WatchEnding() {
    if (_level->Ending().RequiredDistance() > 0) return;
    // This runs every frame from the door on, but the stop is forced only once; the later frames
    // just wait until the dash has run down to 0.
    if (!std::exchange(_isStopping, true)) _accelerator->ForceStop(); // where the way was too short to slow down
    if (_accelerator->DashProgress() == 0) StopAtDoor();
}

void MIdleRunning::StopAtDoor() {
    _isAtDoor = true;
    // Only its work ends here. The optional stays filled, so that Dispose still clears up the
    // visit later.
    _accelerator->Dispose();
    _character->SetAcceleration(1, 0);
    _character->SetIdle();
    _level->Ending().IsActiveNow.Set(false);
    _screen->AccelerationButton().IsEndingNow.Set(false);
    // The road brings no more coins while he stands here, so the automatic income takes over
    // again.
    _needs->idleCurrencyController.EnableAutoMode();
}

void MIdleRunning::GoIn() {
    // A second signal while the doors open is ignored, as the sequence must run only once.
    if (std::exchange(_isGoingIn, true)) return;
    Tweens& tweens = _needs->tweens;
    _level->Ending().OpenDoors(0.45);
    // Camera and screen start together, so this step takes the longer time, 0.5 seconds, and the
    // doors, with 0.45, are open by its end. The transition screen comes after that.
    tweens.InOrder()
        .Append(_camera->AnimateTransition(0.5))
        .Join(_screen->AnimateHiding(0.2))
        .Then([this] {
            _needs->baseUI.ShowWindow<BossRunningTransitionScreen>();
            _needs->baseUI.GetWindow<BossRunningTransitionScreen>()
                .CloseTheDoors()
                .Then([this] {
                    // The street is cleared away only after the transition screen has closed its
                    // doors, so the player doesn't see it vanish. Transited comes last, when
                    // nothing of the visit is left running.
                    Dispose();
                    Transited.Raise();
                })
                .On(*this);
        })
        .While(WhileActive());
}

Vec2 MIdleRunning::OnScreen(Vec3 place) const { return _camera->WorldCamera().WorldToScreen(place); }
Vec2 MIdleRunning::BubblePlace() const { return OnScreen(_character->BubblePoint().Position()); }

void MIdleRunning::OnCurrencyGot(const IdleRunningCurrencyController::Picked& currency) {
    using enum IdleRunningCurrencyType;
    IdleRunningCurrencyController& coins = *_runningCurrencyController;
    const Vec2 place = OnScreen(currency.place + AtHisSide);
    switch (currency.type) {
        case Idle:
            _needs->mAudio.PlaySound(AudioEvent::GetBrownCoin);
            _screen->UIAnimator().PlayEffect(place);
            // The controller is told through the callback given to the animator, not here, so the
            // coin is reported from the animation.
            return _screen->UIAnimator().Animate(Idle, place, [&coins] { coins.OnIdleAnimated(); });
        case NonIdle:
            _needs->mAudio.PlaySound(AudioEvent::GetGoldCoin);
            _screen->UIAnimator().PlayEffect(place);
            return _screen->UIAnimator().Animate(NonIdle, place, [&coins] { coins.OnNonIdleAnimated(); });
        case StageReward:
            _needs->mAudio.PlaySound(AudioEvent::GetMoneyBagRoad);
            // The whole reward is shown over his head at once, while BurstBag hands it to the
            // controller in parts.
            _screen->ShowParticle(OnScreen(_character->HeadPoint().Position()), currency.reward);
            BurstBag(currency);
    }
}

static Vec3 PlaceInRing(int index) { // the middle, then clockwise from straight ahead
    if (index == 0) return Vec3(0);
    // The seven outer places are 360 / 7, about 51.4 degrees, apart. Index 1 gives 0.5 pi and so
    // (0, 0, 1), straight ahead; index 2 gives about 0.21 pi, or 38.6 degrees, ahead and to the
    // right.
    const float angle = std::numbers::pi_v<float> * (0.5f - 2 * static_cast<float>(index - 1) / (CoinsInBag - 1));
    return {std::cos(angle), 0, std::sin(angle)};
}

void MIdleRunning::BurstBag(const IdleRunningCurrencyController::Picked& bag) const {
    // The radius is in world units and scaled by the camera's field of view coefficient; each
    // place is turned into a screen point afterwards.
    const float radius = 0.9f * _camera->GetFOVCoefficient();
    for (int i = 0; i < CoinsInBag; ++i)
        _screen->UIAnimator().AnimateFromBag(OnScreen(bag.place), OnScreen(bag.place + radius * PlaceInRing(i)), i,
                                             [&coins = *_runningCurrencyController, share = bag.reward / CoinsInBag] {
                                                 coins.OnStageRewardAnimated(share);
                                             });
}

// They are the player's already.
void MIdleRunning::ShowCollected(Vec2 from) const {
    static constexpr float Radius = 110; // pixels
    for (int i = 0; i < CoinsInBag; ++i) {
        // The same ring as for a bag, but laid out directly on the screen: coin 0 goes to the
        // starting point itself, coin 1 to 110 pixels from it along the second axis. The callback
        // is empty, so nothing is counted a second time.
        _screen->UIAnimator().AnimateFromBag(from, from + Radius * ToXZ(PlaceInRing(i)), i, [] {});
    }
}

void MIdleRunning::Dispose() {
    // A second call finds no accelerator and does nothing.
    if (!_accelerator) return;
    // The subscriptions go first: some hang on signals of the accelerator that is destroyed below,
    // and closing the screen must not call back into a visit that is ending.
    _stay.Clear();
    _runningCurrencyController->End();
    _accelerator.reset();
    _screen->Close();
    Owner().SetActive(false);
}

// Whatever way the street is switched off, the automatic income comes back. After StopAtDoor this
// is a repeated call, so EnableAutoMode has to bear being called twice.
void MIdleRunning::Disable() { _needs->idleCurrencyController.EnableAutoMode(); }
