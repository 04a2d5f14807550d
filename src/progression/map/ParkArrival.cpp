/*
 * Plays the arrival in a new park: the camera flies from the far end to the gate while the park's
 * name, fireworks and a few running guests appear. A saved mark, set on leaving the previous park,
 * tells Wake whether to start it. Arrive holds the order together: it takes control from the
 * camera mover, hides the game screen, waits until the loader uncovers the picture, flies, and
 * gives everything back. A touch or an opened window cuts the flight short.
 */
#include "progression/map/ParkArrival.h"

#include <algorithm>

#include "config/LevelConfig.h"
#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Navigation.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/base/OpenWindows.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"
#include "view/input/Fingers.h"

static const ContentKind<ParkArrival> parkArrivalKind;

namespace PrefKeys {
static const PrefKey<int> UnseenPark{"UnseenPark"}; // 1: the player has yet to arrive there
}

// Both are static because the mark is set in the park being left and read in the next one.
void ParkArrival::Expect(PrefsManager& prefs) { prefs.SetInt(PrefKeys::UnseenPark, 1); }
bool ParkArrival::IsExpected(const PrefsManager& prefs) { return prefs.GetInt(PrefKeys::UnseenPark) == 1; }

void ParkArrival::Construct(Templates& templates) { _splash.it = &templates.Get("effects/Splash"); }

void ParkArrival::Wake() {
    if (IsExpected(_needs->prefsManager)) StartRoutine("arrive in a new park", Arrive());
}

Task<> ParkArrival::Arrive() {
    CameraMover& mover = _needs->mCamera.CameraMover();
    co_await Until{[&] { return mover.IsInitialized(); }};
    co_await Frames{2}; // by then the picture comes from there
    // Remembered before the camera is moved away, as the flight has to end there.
    const Vec3 gate = mover.Target();
    // The mover is off until the flight is over, so that it and the tween do not both steer the
    // camera.
    mover.SetEnabled(false);
    _needs->mCamera.MainCamera().Owner().SetPosition(FarEnd(gate));
    SetScreenShown(false);
    co_await Until{[this] { return !_needs->mSceneLoader.IsCovered(); }};
    // Removed only once the player can see the park: a start broken off before that plays the
    // arrival again.
    _needs->prefsManager.DeleteKey(PrefKeys::UnseenPark);
    co_await FlyTo(gate);
    SetScreenShown(true);
    mover.SetEnabled(true);
    mover.BlendToTarget(mover.Target()); // still the gate, unless the window got another shape meanwhile
}

// From where the last zone is seen.
Vec3 ParkArrival::FarEnd(Vec3 gate) const {
    const auto& zones = _needs->mGame.LevelNow().LevelProgression()->_buildingUnlockDatas;
    // Searched from the end, past zones without buildings: if three zones hold 2, 1 and 0, the
    // middle one is taken.
    const auto last = std::find_if(zones.rbegin(), zones.rend(),
                                   [](const auto& zone) { return !zone.LevelProgressionBuildingInfos.empty(); });
    const Vec3 building = last->LevelProgressionBuildingInfos.front()->BuildingInfo->Owner().Position();
    const float far = _needs->mCamera.QuestCameraMover().GetCameraTarget(building).z;
    CameraMover& mover = _needs->mCamera.CameraMover();
    // Has to come before ClampTarget, so that the limits fit the final field of view.
    mover.RecalculateOffsets(_needs->mCamera.ZoomModule().TargetFOV()); // the picture is still growing to that
    // Only z comes from the building; x and y stay those of the gate, so apart from the clamping
    // the flight runs straight along one axis.
    return mover.ClampTarget({gate.x, gate.y, far});
}

Task<> ParkArrival::FlyTo(Vec3 gate) {
    static constexpr double Flight = 2, AtGate = 1.9; // seconds
    const Tween flight =
        _needs->tweens.MoveInWorld(_needs->mCamera.MainCamera().Owner(), gate, Flight).With(Ease::InOutSine);
    ShowName();
    for (std::size_t i = 0; i < _guests.size(); ++i)
        RunIn(*_guests[i], Vec3(1.1f * static_cast<float>(i) - 1.1f, 0, 0), 0.9 + 0.3 * static_cast<double>(i));
    const Tween whole = _needs->tweens.Wait(Flight + AtGate);
    // Without a touch this lasts 2 + 1.9 = 3.9 seconds, so the flight is long finished and the
    // rest of the show has its time.
    co_await Until{[&] { return !whole.IsPlaying() || _needs->fingers.Count() > 0 || IsWindowOpen(_needs->mUI); }};
    // After an early end the tween must not go on moving the camera, since Arrive is about to
    // switch the mover on again.
    flight.Kill();
}

void ParkArrival::ShowName() {
    static constexpr double Before = 1.5, Shown = 1.2, Between = 0.22; // seconds
    _name->SetTerm(_needs->levelConfig._uniqueLevelName);
    Object& sign = _sign->Owner();
    sign.Parent()->SetParent(_needs->mUI.Owner(), false); // hidden with all else while the player is on Wharf Street
    // The sequence below ends by fading this to 0.
    _sign->_alpha = 1;
    // The sign appears at 1.5 seconds, grows for 0.35, stays for 1.2 and fades for 0.2, so it is
    // gone at 3.25, before an undisturbed FlyTo ends.
    _needs->tweens.InOrder()
        .Pause(Before)
        .Call([&sign] { sign.SetActive(true); })
        .Append(_needs->tweens.Scale(sign, Vec3(1), 0.35).From(Vec3(0)).With(Ease::OutBack))
        .Pause(Shown)
        .Append(FadeTo(_needs->tweens, *_sign, 0, 0.2).With(Ease::InQuad))
        .Then([&sign] { sign.SetActive(false); })
        .On(sign);
    // The fireworks start with the sign and then follow each other: at 1.5, 1.72 and 1.94 seconds
    // for the first three.
    for (std::size_t i = 0; i < _fireworks.size(); ++i)
        _needs->tweens.Wait(Before + Between * static_cast<double>(i))
            .Then([rocket = _fireworks[i]] { rocket->SetActive(true); })
            .On(*_fireworks[i]);
}

// Only to be seen: nobody counts them as guests.
void ParkArrival::RunIn(Object& guest, Vec3 aside, double after) {
    static constexpr float Speed = 9, Height = 1.6f; // units a second; units
    static constexpr double Jump = 0.5;              // seconds
    std::vector<Vec3> corners;
    const Vec3 from = _needs->mGame.LevelNow().SpawnPoint->Position(), gate = _atGate->Position() + aside;
    if (const NavMesh* mesh = _needs->navigation.Mesh()) mesh->FindWay(from, gate, corners);
    // Without a way to the gate this guest is left out; nothing has been activated or moved yet.
    if (corners.empty()) return;
    Tweens& tweens = _needs->tweens;
    const Sequence way = tweens.InOrder().Pause(after).Call([&guest] { guest.SetActive(true); });
    Vec3 place = from;
    guest.SetPosition(from);
    for (const Vec3 corner : corners) {
        const Vec3 leg = corner - place;
        // Legs of up to 0.1 units are skipped, as they hardly give a direction to turn to. A leg
        // of 18 units takes 18 / 9 = 2 seconds, and the turn happens during its first 0.12.
        if (const float length = glm::length(leg); length > 0.1f)
            way.Append(tweens.MoveInWorld(guest, corner, static_cast<double>(length / Speed)).With(Ease::Linear))
                .Join(tweens.TurnInWorld(guest, LookingAlong(leg), 0.12));
        place = corner;
    }
    // The same shift as at the gate, so the guests jump side by side and not into one spot.
    const Vec3 water = _inPool->Position() + aside;
    way.Append(tweens
                   .Value(0, 1, Jump,
                          [&guest, place, water](float part) {
                              guest.SetPosition(glm::mix(place, water, part) +
                                                Vec3(0, 4 * Height * part * (1 - part), 0));
                          })
                   .With(Ease::Linear))
        .Then([this, &guest, water] {
            guest.SetActive(false);
            _needs->mPool.Get(_splash, {.position = With(water, {.y = _needs->mGame.LevelNow().WaterLevel})});
        })
        .On(guest);
}

void ParkArrival::SetScreenShown(bool isShown) const {
    _shield->SetActive(!isShown);
    CanvasGroup& screen = *_needs->mUI.GetWindow<GameScreen>()._contentCG;
    // Hiding works at once, so that no frame shows the screen over the far view; only the return
    // is faded.
    if (!isShown) return (void)(screen._alpha = 0);
    FadeTo(_needs->tweens, screen, 1, 0.3);
}
