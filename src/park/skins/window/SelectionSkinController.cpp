/*
 * Runs the choice of a look from the building's side: it moves the camera close, hides the park's
 * marks and the game screen, and opens the window with the looks. The window reports back through
 * two events: a selected look is only shown, an applied one is kept and ends the choice.
 * OnSkinApplied then undoes what StartSkinSelection did to the camera, marks and screen. The
 * subscriptions in _choosing last for one choice.
 */
#include "park/skins/window/SelectionSkinController.h"

#include <algorithm>
#include <cmath>

#include "analytics/events/WindowEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "engine/world/models/ModelBounds.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "park/marks/ParkMarks.h"
#include "park/screen/GameScreen.h"
#include "park/skins/window/UIBuildingSkinsWindow.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "view/camera/MCamera.h"

static const ContentKind<SelectionSkinController> selectionSkinControllerKind;

void SelectionSkinController::Measure() {
    // The box of the whole building is widened by that of the first spot, both measured in the
    // building's own space, so that the camera leaves room for the spot as well.
    Mesh::Box bounds = BoundsOf(Owner());
    const Object& firstSpot = Owner().Find<BuildingInfo>()->Stations.front()->Owner(); // may still be hidden
    const Mesh::Box spot = BoundsOf(firstSpot, Owner());
    bounds = {glm::min(bounds.low, spot.low), glm::max(bounds.high, spot.high)};
    _size = bounds.Half() * 2.f;
    // The point is made once and only moved by later measurements.
    if (!_cameraPoint) _cameraPoint = Owner().AddChild("CameraPoint");
    _cameraPoint->SetLocalPosition(bounds.Centre());
}

// Its width, or more when it is so tall and deep that it would not fit between the caption and the looks.
float SelectionSkinController::SizeForCamera() const {
    // The pitch decides how much of height and depth is seen. At 30 degrees, 10 high and 10 deep
    // give 8.66 + 5 = 13.66; divided by 0.44 and 2 that is 15.52, and at an aspect of 0.5 the
    // result is 13.52, which wins over a width of 10.
    const float pitch = glm::radians(AnglesOf(_needs->mCamera.MainCamera().Owner().Rotation()).x);
    const float seenHeight = _size.y * std::cos(pitch) + _size.z * std::sin(pitch);
    static constexpr float FreePart = 0.44f; // of the screen's height
    const float camera = seenHeight / FreePart / 2;
    return std::max(_size.x, (camera - 2) * 2 * _needs->mCamera.WorldCamera().Aspect());
}

void SelectionSkinController::StartSkinSelection(bool firstTime, float delay) {
    _firstTime = firstTime;
    // For a new building Measure must have run before, as _cameraPoint and _size are used right
    // below.
    if (!firstTime) Measure();
    _needs->mCamera.SetBuildingCamera(*_cameraPoint, SizeForCamera());
    _needs->parkMarks.Owner().SetActive(false);
    _needs->mUI.CloseWindowByFade<GameScreen>();
    SetSkin(SkinIndex(), false);
    In().tasks.Start("choose a look", In().life.Token(), EnableSkinSelection(static_cast<double>(delay)));
    EventSkinSelectionStarted.Raise();
}

Task<> SelectionSkinController::EnableSkinSelection(double delay) {
    auto& window = _needs->mUI.GetWindow<UIBuildingSkinsWindow>();
    if (_firstTime) {
        window.InitFirstTime(Skins(), Owner().Find<BuildingInfo>()->StationType());
        // Only a new building waits; otherwise the window opens at once and the delay is not used.
        co_await Seconds{delay + 0.25};
    } else {
        window.InitSecondTime(Skins(), SkinIndex());
    }
    window.OpenByFade();
    _choosing.Add(window.EventSelected.Subscribe([this](int index) { OnSkinSelected(index); }));
    _choosing.Add(window.EventApplied.Subscribe([this](int index) { OnSkinApplied(index); }));
}

void SelectionSkinController::OnSkinSelected(int index) {
    SetSkin(index, false);
    _needs->windowEvents.OnSkinSelected(StationName(), index, _firstTime);
}

// The building is there before the look is applied: that opens its first spot.
void SelectionSkinController::OnSkinApplied(int index) {
    // It lives until the method ends, so the steps below run within one batch.
    const PrefsManager::Batch together(_needs->prefsManager);
    // Without this the next choice would add a second pair of handlers, and each tap would be
    // handled twice.
    _choosing.Clear();
    _needs->mCamera.SetMainCamera();
    _needs->parkMarks.Owner().SetActive(true);
    _needs->mUI.CloseWindow<GameScreen>(); // quick fingers choose while it still fades away
    _needs->mUI.ShowWindowByFade<GameScreen>();
    EventSkinSelectionEnded.Raise();
    ApplySkin(index);
    const SkinData& applied = Skins()[static_cast<std::size_t>(index)];
    // A look that is free only the first time is reported as free while the building is new, and
    // as paid at a later change.
    _needs->windowEvents.OnSkinApplied(StationName(), index, applied.IsFree && (!applied.FirstTimeFree || _firstTime),
                                       _firstTime);
    if (_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::MoreInters))
        _needs->mInterstitials.ShowInterstitialWithDelay("station_built", 1);
}
