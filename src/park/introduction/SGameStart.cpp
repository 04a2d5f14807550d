/*
 * Leads a new player through the first park. Construct decides whether that is still due; if so,
 * it holds visitors back and sets the money. The camera glides in once the level exists, and the
 * reception becoming active starts ShowTutorial, which sends an employee to the desk. The arrival
 * there starts TutorialContinue, which waits for upgrades, opens the slide's lot and lets visitors
 * in again. Both tasks share that employee and the one bubble kept in _dialogueBubble.
 */
#include "park/introduction/SGameStart.h"

#include <algorithm>

#include "core/stats/AdditionalLevelKey.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/ApplyPose.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Numbers.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/WidgetMotion.h"
#include "engine/world/Screen.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/introduction/SWorldArrow.h"
#include "park/levels/GameStartEnd.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/reception/SReception.h"
#include "park/screen/GameScreen.h"
#include "park/skins/SkinController.h"
#include "park/speech/DialogueBubbleController.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/SVisitors.h"
#include "park/visitors/spawning/SVisitorSpawner.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "view/camera/CameraMovementBoundaries.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"

static const ContentKind<SGameStart> sGameStartKind;

static constexpr int LevelForSlide = 3; // of the reception

void SGameStart::Construct(const GameStats& gameStats, LevelStats& levelStats, const AdditionalLevelKey& levelKey) {
    if (levelKey.KeyType == AdditionalLevelKeyType::Event) _needs->prefsManager.SetInt(PrefKeys::GameStartIsEnded, 1);
    // Leaving here keeps visitors on and the money as it was; past this line, both are set for the
    // introduction at every start until it is ended.
    if (IsGameStartEnded(_needs->prefsManager, gameStats, levelStats)) return SetEnabled(false);
    SwitchVisitorsTo(false);
    levelStats.Money.Set(StartMoney);
}

void SGameStart::SwitchVisitorsTo(bool on) const {
    Owner().Find<SVisitorSpawner>()->SetEnabled(on);
    Owner().Find<SReception>()->SetEnabled(on);
    Owner().Find<SVisitors>()->SetEnabled(on);
}

void SGameStart::OnInfoRegistered(GameStartInfo& info) {
    // PlaceCamera reads the current level, and an info may register before MGame has set it, so
    // the glide waits for the first level that is not null.
    info.LifetimeDisposables.Add(First(
        _needs->mGame.CurrentLevel, [](const Level* level) { return level != nullptr; },
        [this, &info](const Level*) { AnimateCamera(info); }));
    info.LifetimeDisposables.Add(info._receptionInfo->IsActive.Subscribe([this, &info](bool isActive) {
        if (isActive) StartTask("introduction", ShowTutorial(&info));
    }));
}

// Blends by the shape of the screen: 9 : 16 gives zStandard, 6 : 13 gives zForNarrow. Halfway, at
// an aspect of about 0.512, depths of -10 and -20 give -15.
float SGameStart::GetZ(float zForNarrow, float zStandard, float aspect) {
    static constexpr float Standard = 9.f / 16, Narrow = 6.f / 13;
    return glm::mix(zStandard, zForNarrow, Remap(aspect, Standard, Narrow, 0, 1));
}

// The player can move it once it has arrived.
void SGameStart::AnimateCamera(const GameStartInfo& info) const {
    static constexpr float Pause = 1; // seconds
    CameraMover& mover = _needs->mCamera.CameraMover();
    CameraZoomModule& zoom = _needs->mCamera.ZoomModule();
    CameraMovementBoundaries& bounds = *_needs->mGame.LevelNow()._cameraMovementBoundaries;
    _needs->mCamera.InitializeCameraMover(bounds);
    // Both stay off during the glide, so the player's gestures do not pull against it.
    mover.SetEnabled(false);
    zoom.SetEnabled(false);

    const double seconds = static_cast<double>(info._zoomDur);
    PlaceCamera(info, 0);
    const Sequence glide = _needs->tweens.InOrder();
    // The value runs from -1 to _zoomDur in seconds, and below zero it is held at the start, which
    // makes the pause. With 1.35 the whole takes 2.35 seconds, and a value of 0.675 is half the
    // way.
    glide
        .Append(_needs->tweens
                    .To([] { return -Pause; },
                        [this, &info](float now) { PlaceCamera(info, std::max(now, 0.f) / info._zoomDur); },
                        info._zoomDur, Pause + seconds)
                    .With(Ease::Linear))
        .Then([&mover, &zoom, &bounds] {
            mover.SetEnabled(true);
            zoom.SetEnabled(true);
            zoom.Initialize(bounds);
            mover.Initialize(bounds);
        });
    for (const Ref<CanvasGroup>& panel : _needs->mUI.GetWindow<GameScreen>().TopPanels()) {
        panel->_alpha = 0;
        // The panels fade in over the second half of the flight: with 1.35 seconds, from 1.675 to
        // 2.35.
        glide.Insert(Pause + seconds * 0.5, FadeTo(_needs->tweens, *panel, 1, seconds * 0.5).With(Ease::Linear));
    }
}

// Asks for the shape of the screen each time: the window may be maximised on the way.
void SGameStart::PlaceCamera(const GameStartInfo& info, float flown) const {
    CameraMover& mover = _needs->mCamera.CameraMover();
    VirtualCamera& camera = _needs->mCamera.MainCamera();
    const CameraMovementBoundaries& bounds = *_needs->mGame.LevelNow()._cameraMovementBoundaries;
    // The first view is the default size widened by the coefficient and the screen's shape, with
    // _maxOrthographicSize as the limit: 20 * 1.1944 * 1 gives about 23.9, while 30 * 1.1944 * 1.2
    // gives about 43 and is cut to 40.
    const float farthest = bounds.DefaultOrthoSize * info._startOrthographicSizeCoefficient *
                           CameraMover::AspectCoefficient(_needs->screen);
    const float size = _needs->mCamera.ZoomModule().GetDefaultFOV(bounds);
    camera._orthographicSize =
        glm::mix(std::min(info._maxOrthographicSize, farthest), size, Evaluate(info._zoomEase, flown));
    // Offsets are taken for the resting size, not the present one, so the target is clamped as it
    // will be at the end of the glide.
    mover.RecalculateOffsets(size);
    Vec3 start = info._startPoint->Position();
    start.z = GetZ(info.zForNarrow, info.zStandard, _needs->screen.Aspect());
    camera.Owner().SetPosition(glm::mix(start, mover.ClampTarget(bounds.DefaultPosition->Position()), flown));
}

void SGameStart::OnInfoRegistered(EmployeeInfo& employee) {
    if (std::exchange(_hasEmployeeAppeared, true)) return;
    const GameStartInfo& info = **All<GameStartInfo>().begin();
    Object& body = employee.Owner();
    Walker& agent = *employee.CharacterInfo->WalkableComponent->Agent;
    agent.SetEnabled(false);
    ApplyPose(body, *info._defaultEmployeePoint);
    agent.SetEnabled(true);
    employee.LifetimeDisposables.Add(
        employee.CharacterInfo->State.Subscribe([&employee, times = 0](CharacterState state) mutable {
            // The count lives in the lambda and grows only on Sleeping: 0 and 1 make the first two
            // naps quiet, and from the third on they are not.
            if (state == CharacterState::Sleeping) employee.CharacterInfo->SleepsQuietly = times++ < 2;
        }));
}

void SGameStart::OnInfoRegistered(JumpingEmployeeInfo& jumper) {
    jumper.LifetimeDisposables.Add(
        jumper.OnMaxJumpHeight.Subscribe([&jumper] { jumper._emojiOwnerInfo->ShowDefaultEmoji.Raise(); }));
}

void SGameStart::OnInfoRegistered(VisitorInfo& visitor) {
    if (std::exchange(_hasVisitorAppeared, true)) return;
    visitor.LifetimeDisposables.Add(visitor.CharacterInfo->OnServingFinished.SubscribeOnce(
        [this, &visitor](StationInfo*) { StartTask("wish for the slide", ShowBubble(&visitor)); }));
}

Task<> SGameStart::ShowBubble(VisitorInfo* visitor) {
    co_await Seconds{0.5};
    visitor->SpeechBubble->Show(StationType::Slide);
    co_await Until{[&] { return _needs->mGame.LevelNow().ActiveBuildings() > 1; }};
    visitor->SpeechBubble->Hide();
}

void SGameStart::Say(const EmployeeInfo& employee, const std::string& term) {
    // One field remembers the bubble, so it has to be returned before the next call overwrites it.
    _dialogueBubble = _needs->dialogueBubbleController.GetDialogue(
        *employee.CharacterInfo->DialogueInfo, {.text = _needs->texts.Get(term), .type = DialogueBubbleType::Tutorial});
}

Task<> SGameStart::ShowTutorial(GameStartInfo* info) {
    info->EndTutorial.Raise();
    co_await Frames{1};
    info->_receptionInfo->BuildingComponent->UpgradeUI->SwitchOff(); // until somebody is there
    co_await Seconds{static_cast<double>(_interval)};
    // Employees may come later than the reception; without this wait, begin() below could point at
    // nothing.
    co_await Until{[&] { return All<EmployeeInfo>().Count() > 0; }};
    EmployeeInfo* employee = *All<EmployeeInfo>().begin();
    co_await Seconds{1.2};
    Say(*employee, _upgradeDialogue);
    SendToReception(*employee, *info);
    co_await Until{[this] { // the reception's window was found
        return std::ranges::any_of(_needs->mUI.GetOpenedWindows(), [](const Window* window) {
            return dynamic_cast<const UIBuildingWindow*>(window) != nullptr;
        });
    }};
    _needs->dialogueBubbleController.ReturnDialogue(_dialogueBubble);
}

void SGameStart::SendToReception(EmployeeInfo& employee, GameStartInfo& info) {
    const StationInfo& station = *info._receptionInfo->Stations.front();
    CharacterInfo& character = *employee.CharacterInfo;
    WalkableInfo& walkable = *character.WalkableComponent;
    walkable.SetTarget.Raise(station.EmployeePoint->Position());
    character.State.Set(CharacterState::Walking);
    // The direction is the look point minus the standing point: from (2, 0, 1) to (2, 0, 4) it is
    // (0, 0, 3).
    employee.LifetimeDisposables.Add(walkable.OnCanRotate.SubscribeOnce([this, &walkable, &station] {
        TurnTo(_needs->tweens, walkable, station.LookPoint - station.EmployeePoint->Position(), 0.3);
    }));
    // Arrival undoes the SwitchOff of ShowTutorial, which may still be waiting for a window while
    // TutorialContinue runs beside it.
    employee.LifetimeDisposables.Add(walkable.OnPointReached.SubscribeOnce([this, &employee, &info] {
        info._receptionInfo->BuildingComponent->UpgradeUI->SwitchOn();
        employee.CharacterInfo->State.Set(CharacterState::Sleeping);
        StartTask("introduction goes on", TutorialContinue(&employee, &info));
    }));
}

Task<> SGameStart::TutorialContinue(EmployeeInfo* employee, GameStartInfo* info) {
    BuildingComponent& reception = *info->_receptionInfo->BuildingComponent;
    BuildingComponent& slide = *info->_slide->BuildingComponent;
    // At least, not exactly, so a level passed between two checks still counts.
    co_await Until{[&] { return reception.CurrentLvl() >= LevelForSlide; }};
    co_await Seconds{0.5};
    // Stored before the slide is bought, so quitting from here on leaves the introduction recorded
    // as over.
    _needs->prefsManager.SetInt(PrefKeys::GameStartIsEnded, 1);
    slide.BuildingInfo->BigUnlocked.Set(true); // its lot shows, and can be bought
    Owner().Find<SWorldArrow>()->ShowArrowOnSlide();
    Say(*employee, _slideDialogue);
    LifetimeDisposables.Add(slide.SkinController->EventSkinSelectionStarted.SubscribeOnce(
        [this] { _needs->dialogueBubbleController.ReturnDialogue(_dialogueBubble); }));
    co_await Until{[&] { return slide.CurrentLvl() > 0; }};
    co_await Seconds{1.2};
    // Ends the hold that Construct put on visitors; by now there is a slide for them to use.
    SwitchVisitorsTo(true);
    co_await Seconds{2.5};
    Say(*employee, _clientDialogue);
    co_await Seconds{1.75};
    _needs->dialogueBubbleController.ReturnDialogue(_dialogueBubble);
}
