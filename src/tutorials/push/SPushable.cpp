/*
 * Makes employees faster when pushed, by chance as they start to walk or by the player's tap, and
 * teaches that tap once. OnInfoRegistered subscribes each character to the chance pushes and,
 * while the tutorial hasn't been shown, the first one also to its start. The queued event calls
 * ShowTutorial, which lights the employee, stops the clock and moves the camera close. The push
 * then runs Accelerate, which undoes this and raises the signal that lets the event end.
 */
#include "tutorials/push/SPushable.h"

#include <algorithm>
#include <array>

#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"
#include "engine/world/physics/Collider.h"
#include "meta/cards/MetaBuffStats.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/MUI.h"
#include "ui/elements/ParkName.h"
#include "ui/fade/FadeScreen.h"
#include "view/camera/MCamera.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<SPushable> sPushableKind;

// They could lie under the same finger as the employee.
static constexpr std::array InTheWay{StationType::Slide, StationType::Reception};

static constexpr double SecondsOnTheWay = 2.5;

// Taps anywhere in the light count, as there is nothing else to be tapped.
static constexpr float LightRadius = 3.5f; // units of the park

// So near that the player sees a face, which looks up from under its hat.
static constexpr float CloseView = 9.5f; // units of the park from side to side
// The width is the greater of 9.5 and 10 times the aspect. At an aspect of 0.5 that is 9.5 against
// 5, so 9.5 wide and 19 high; at 1.5 it is 15 wide and 10 high.
static constexpr float LitView = 10;     // from top to bottom at least, else the light is smaller than its target
static constexpr float LooksUp = 0.6f;   // of the way to the camera

// The radius is changed only while the collider is switched off.
static void SetReach(CapsuleCollider& body, float radius) {
    body.SetEnabled(false);
    body._radius = radius;
    body.SetEnabled(true);
}

// Keeps its place in the queue from Play until the employee has been pushed. The tutorial itself
// runs as a separate task of the system, and this one only waits for its signal.
class SPushable::PushTutorialEvent : public QueuedEvent<SPushable, Ref<PushableCharacterInfo>> {
public:
    PushTutorialEvent(SPushable& holder, PushableCharacterInfo& character)
        : QueuedEvent(&holder, character, {"PushEmployeeTutorial", 70}) {}
    bool IsGlobal() const override { return true; }
    void Play() override { _eventHolder->StartTask("tap tutorial", Run()); }

private:
    Task<> Run() {
        SPushable& system = *_eventHolder;
        // Gives the employee time to get going towards the slide before the light falls.
        co_await Seconds{SecondsOnTheWay};
        system.StartTask("show the tap tutorial", system.ShowTutorial(_eventData));
        co_await Next{system.TutorialAccelerated};
        // Time for the fader and camera to begin their way back before the event is reported as
        // ended.
        co_await Seconds{0.4};
        InvokeEnded();
    }
};

void SPushable::Construct(const GameStats& gameStats) {
    _fader = &_needs->mUI.GetWindow<FadeScreen>();
    // On a later level the key is set without showing anything, so OnInfoRegistered subscribes
    // nobody to the tutorial.
    if (gameStats.LevelNumber() > 0 && !_needs->prefsManager.HasKey(PrefKeys::PushableTutorialShown))
        _needs->prefsManager.SetInt(PrefKeys::PushableTutorialShown, 1); // who has come that far knows it
}

void SPushable::OnInfoRegistered(PushableCharacterInfo& character) {
    const CharacterInfo& info = *character.Owner().Find<CharacterInfo>();
    const auto* outfits = character.Owner().Find<OutfitBuffInfluenceInfo>();
    character.LifetimeDisposables.Add(
        info.WalkableComponent->IsWalking.Subscribe([this, &character, outfits](bool isWalking) {
            if (isWalking) TryToAutoPush(character, outfits);
        }));
    // The exchange lets only the first character through while the key is unset; those registered
    // later get just the chance pushes.
    if (_needs->prefsManager.HasKey(PrefKeys::PushableTutorialShown) || std::exchange(_isSubscribed, true)) return;
    character.LifetimeDisposables.Add(
        info.MoveToNextStation.Subscribe([this, &character, isQueued = false](StationType to) mutable {
            // Other stations return before the flag is touched. Of the walks Reception, Slide,
            // Slide, the first is passed over, the second queues the event and the third finds the
            // flag set.
            if (to != StationType::Slide || std::exchange(isQueued, true)) return;
            _needs->queuedEventsController.AddEvent(std::make_shared<PushTutorialEvent>(*this, character));
        }));
}

// The two draws are independent, so a single start may push twice, once or not at all. A character
// without the outfit component has only the first.
void SPushable::TryToAutoPush(PushableCharacterInfo& character, const OutfitBuffInfluenceInfo* outfits) const {
    if (_needs->metaBuffStats.DrawWorkersSpeedUp(_needs->random)) character.InvokePush();
    if (outfits && outfits->DrawAutoPush()) character.InvokePush();
}

Task<> SPushable::ShowTutorial(Ref<PushableCharacterInfo> character) {
    // Waits until the park is free of windows and the employee clear of the park's name; until
    // then nothing is saved or stopped.
    co_await Until{[&] { return IsParkInSight() && !IsBehindSign(*character->_fadeTarget); }};
    _needs->prefsManager.SetInt(PrefKeys::PushableTutorialShown, 1);
    _fader->SetTarget({.TutorialName = TutorialName::Push, .Target = character->_fadeTarget}, true, true);
    _fader->SetLabel(_needs->texts.Get("Tap to speed up!"));
    _fader->Close();
    // Done before the light opens, so that a tap meant for the employee can't land on a building
    // or a box.
    SwitchBuildingsTo(false);
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    _fader->OpenByFade();
    co_await Seconds{0.1};
    _needs->clock.TimeScale = 0;
    // Remembers that the clock was stopped here, so OnSystemDisable can start it again if the park
    // is left before the push.
    _isPaused = true;
    CapsuleCollider& body = *character->Owner().Find<CapsuleCollider>();
    character->LifetimeDisposables.Add(
        character->Pushing.SubscribeOnce([this, &body, usual = body._radius](PushableCharacterInfo* pushed) {
            SetReach(body, usual);
            GoOnWalking(*pushed);
            Accelerate();
        }));
    SetReach(body, LightRadius);
    const float aspect = _needs->mCamera.WorldCamera().Aspect();
    _needs->mCamera.SetBuildingCamera(*character->_fadeTarget, std::max(CloseView, LitView * aspect));
    LookAtPlayer(*character);
}

void SPushable::LookAtPlayer(const PushableCharacterInfo& character) const {
    WalkableInfo& walkable = *character.Owner().Find<CharacterInfo>()->WalkableComponent;
    // The agent would go on turning the employee along the path and work against the tween.
    walkable.Agent->SetSteersRotation(false);
    // The reverse of the camera's view points towards it, and scaling the height lowers the gaze.
    // A direction of (0, 0.8, 0.6) becomes (0, 0.48, 0.6), about 39 degrees up instead of 53.
    Vec3 toCamera = -ForwardOf(_needs->mCamera.MainCamera().Owner().Rotation());
    toCamera.y *= LooksUp;
    walkable.RotationTween.Kill();
    // Unscaled, since the clock stands at zero while the employee turns.
    walkable.RotationTween =
        _needs->tweens.TurnInWorld(walkable.Owner(), LookingAlong(toCamera), 0.4).With(Ease::OutSine).Unscaled();
}

// Takes back what LookAtPlayer did: the tween is stopped first, then the agent steers the rotation
// again.
void SPushable::GoOnWalking(const PushableCharacterInfo& character) {
    WalkableInfo& walkable = *character.Owner().Find<CharacterInfo>()->WalkableComponent;
    walkable.RotationTween.Kill();
    walkable.Agent->SetSteersRotation(true);
}

// No window hides the employee, but those that the tutorial closes.
bool SPushable::IsParkInSight() const {
    if (!_needs->mUI.GetWindow<GameScreen>().IsOpened.Get()) return false;
    // One open window of another kind is enough to make the tutorial wait.
    return std::ranges::all_of(_needs->mUI.GetOpenedWindows(), [](const Window* window) {
        return dynamic_cast<const GameScreen*>(window) || dynamic_cast<const EmptyWindow*>(window) ||
               dynamic_cast<const UIBuildingWindow*>(window);
    });
}

// Who has come as far as the gate is hidden for a moment by the park's name, which would be lit instead.
bool SPushable::IsBehindSign(const Object& employee) const {
    static constexpr float Reach = 1.2f; // units of the park, above and below its middle
    const Vec3 up = _needs->mCamera.MainCamera().Owner().Rotation() * Vec3(0, 1, 0);
    return std::ranges::any_of(In().All<ParkName>(), [&](const ParkName* name) {
        // The distance is measured along the camera's up, so only height on the screen counts, not
        // how far aside the name stands. An employee 1.0 above or below the middle counts as
        // hidden, one at 1.5 does not.
        return std::abs(glm::dot(up, employee.Position() - name->Owner().Position())) < Reach;
    });
}

// Undoes ShowTutorial: clock, light, camera and the colliders that were switched off.
void SPushable::Accelerate() {
    TutorialAccelerated.Raise();
    _needs->clock.TimeScale = 1;
    _isPaused = false;
    _fader->CloseByFade();
    _needs->mCamera.SetMainCamera();
    SwitchBuildingsTo(true);
}

void SPushable::SwitchBuildingsTo(bool canBeTapped) const {
    const auto& buildings = _needs->mGame.LevelNow().Buildings;
    // A level without one of these stations simply has nothing to switch for it.
    for (const StationType type : InTheWay)
        if (const auto building = buildings.find(type); building != buildings.end()) {
            for (MouseClickableObject* tapped : building->second->Owner().FindAllBelow<MouseClickableObject>())
                tapped->SwitchColliderTo(canBeTapped);
            // The icon's lock is the opposite of the flag: locked while the buildings can't be
            // tapped.
            if (BuildingUI* marked = building->second->BuildingComponent->UpgradeUI) marked->LockIcon(!canBeTapped);
        }
    // Goes through helpers that are still packed. The search starts at the parent of the packed
    // visual, and a clickable on the helper's own object is left as it is.
    for (const UnpackingInfo* helper : All<UnpackingInfo>()) // whose box may stand in the light
        if (!helper->UnpackingParams.Get().IsUnpacked)
            for (MouseClickableObject* box :
                 helper->PackedVisualParent()->Parent()->FindAllBelow<MouseClickableObject>())
                if (&box->Owner() != &helper->Owner()) box->SwitchColliderTo(canBeTapped);
}

void SPushable::OnSystemDisable() {
    // Touches the clock only if the tutorial stopped it, and clearing the flag keeps a second call
    // from setting it again.
    if (std::exchange(_isPaused, false)) _needs->clock.TimeScale = 1; // the next park must not stand still
}
