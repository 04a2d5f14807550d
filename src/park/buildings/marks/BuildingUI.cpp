/*
 * Gives a building its tap area, its hanging mark and its window, for unlocking and upgrading
 * alike. Init has to run first: it makes the mark, takes the window and listens to money, the
 * condition and the level limit. SwitchOn and SwitchOff set the building's collider, whose state
 * also decides whether the mark may show. Taps and forced openings both end in OnPointerUp, which
 * toggles the window, and _popupOpened keeps the mark away meanwhile. Measure fits the tap area to
 * the model.
 */
#include "park/buildings/marks/BuildingUI.h"

#include <spdlog/spdlog.h>
#include <algorithm>

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "economy/buying/HoldableBuyButton.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/ModelBounds.h"
#include "engine/world/physics/Collider.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingUpgradeAnimator.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/buildings/marks/BuildingMark.h"
#include "park/buildings/marks/CountableTutorialArrow.h"
#include "park/marks/ParkMarks.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "ui/base/MUI.h"
#include "view/input/UIClickableZone.h"
#include "view/tapping/MouseClickableObject.h"

// The two of a building share its collider: whichever starts first must not lose it to the other.
void BuildingUI::Wake() { Owner().Find<BoxCollider>()->SetEnabled(false); }

void BuildingUI::Init(BuildingComponent& building, const Reactive<bool>& buildingCondition) {
    _building = &building;
    _buildingCondition = &buildingCondition;
    // Without a pivot from the content, a child is made and Measure moves it to the top of the
    // building; a given pivot stays where it is.
    _pointsAtTop = !_popupPivot;
    if (_pointsAtTop) _popupPivot = Owner().AddChild("Top");
    if (!_iconParent) _iconParent = _popupPivot;
    _shownIcon = &_needs->templates.Instantiate(_icon, _needs->parkMarks.Owner());
    _shownIcon->Owner().Inject(); // before it shows
    _shownIcon->HangOver(*_iconParent, static_cast<bool>(_iconCollider));
    if (auto* arrow = _shownIcon->Owner().FindBelow<CountableTutorialArrow>()) arrow->SetBuilding(building);
    _shownIcon->SetCost(CostText(building.NextUpgradeCost()));
    if (_iconCollider) _iconCollider->SetEnabled(false);
    _lifetimeDisposables.Add(_shownIcon->Tapped().Subscribe([this] {
        if (!UIBuildingWindow::IsParkCovered(_needs->mUI)) ForceOpenPopup(); // as the building itself
    }));

    const auto update = [this](const auto&) { UpdateIconVisibility(); };
    _lifetimeDisposables.Add(_needs->levelStats.Money.SubscribeChanges(update));
    _lifetimeDisposables.Add(buildingCondition.SubscribeChanges(update));
    _lifetimeDisposables.Add(_needs->levelStats.BuildingMaxLevel.SubscribeChanges(update));
    _lifetimeDisposables.Add(building.BuildingInfo->NewStationAchieved.Subscribe(
        [this] { StartRoutine("measure", MeasureNowAndOnceItStands()); }));

    Popup = &TakeWindow(_needs->mUI);
    Popup->Init(building, *_popupPivot, _popupAlignment);
    _lifetimeDisposables.Add(Popup->Closed.Subscribe([this](Window*) { OnWindowClosed(); }));
}

void BuildingUI::SwitchOn() {
    // Drops earlier subscriptions, or a second SwitchOn would make one tap call OnPointerUp twice,
    // opening the window and closing it again.
    _whileOn.Clear();
    auto& clickable = *Owner().Find<MouseClickableObject>();
    _whileOn.Add(clickable.PointerDowned.Subscribe([this] { _wasOpenWhenPressed = _popupOpened; }));
    _whileOn.Add(clickable.EventPointerUp.Subscribe([this] {
        if (UIBuildingWindow::IsParkCovered(_needs->mUI)) return;    // since the finger came down
        if (_popupOpened || !_wasOpenWhenPressed) OnPointerUp(true); // else the press has closed it already
    }));
    // Has to come before UpdateIconVisibility, which shows no icon while the collider is off.
    Owner().Find<BoxCollider>()->SetEnabled(true);
    StartRoutine("measure", MeasureNowAndOnceItStands());
    UpdateIconVisibility();
}

void BuildingUI::SwitchOff() {
    _whileOn.Clear();
    Owner().Find<BoxCollider>()->SetEnabled(false);
    ShowIcon(false);
}

void BuildingUI::OnWindowClosed() {
    // Reached through the window's Closed signal and also straight from OnPointerUp, so running it
    // twice for one closing must change nothing more.
    _popupOpened = false;
    if (auto* animator = Owner().Find<BuildingUpgradeAnimator>()) animator->isUnderWindow = false;
    UpdateIconVisibility();
}

bool BuildingUI::CanShow() const {
    return _buildingCondition->Get() &&
           DoubleConverter::Covers(_needs->levelStats.Money.Get(), _building->NextUpgradeCost());
}

void BuildingUI::UpdateIconVisibility() {
    if (!_building) return; // until Init
    if (!_popupOpened) ShowIcon(CanShow() && Owner().Find<BoxCollider>()->IsEnabled());
}

void BuildingUI::LockIcon(bool state) {
    // ShowIcon ignores calls while the icon is locked, so hiding comes before the lock and the
    // update after its release.
    if (state) ShowIcon(false);
    _iconLocked = state;
    if (!state) UpdateIconVisibility();
}

void BuildingUI::ShowIcon(bool on) {
    // Money changes often; without this check each change would start the mark's growth again.
    if (_iconLocked || on == _iconShown) return;
    _iconShown = on;
    if (_iconCollider) _iconCollider->SetEnabled(on);
    on ? _shownIcon->Show() : _shownIcon->Hide();
}

void BuildingUI::OnPointerUp(bool shouldBounce) {
    if (_popupOpened) {
        // Closing needs full time scale, opening only one above 0: at 0.5 a tap can open the
        // window but not close it.
        if (_needs->clock.TimeScale < 1) return;
        Popup->CloseByFade();
        OnWindowClosed();
        return;
    }
    if (_needs->clock.TimeScale <= 0) return;
    Popup->OpenByFade();
    if (shouldBounce) _needs->mAudio.PlaySound(AudioEvent::ClickUI); // else a button was tapped, which clicks itself
    _needs->mVibration.VibrateHaptic(HapticPreset::LightImpact);
    // From here on UpdateIconVisibility leaves the icon alone, so new money can't bring it back
    // while the window is open.
    _popupOpened = true;
    ShowIcon(false);
    auto* animator = Owner().Find<BuildingUpgradeAnimator>();
    if (animator) animator->isUnderWindow = Popup->LiesAbove();
    // A forced opening makes no jump, nor does a building that can be unlocked now.
    if (!shouldBounce || _building->ReactiveCanUnlock().Get()) return;
    if (animator)
        animator->AnimateJump();
    else
        spdlog::error("Seems like you did not assign UpgradeAnimator component to {}!", Owner().name);
}

int BuildingUI::HeldPurchases() const {
    return Popup && Popup->HoldableBuyButton ? Popup->HoldableBuyButton->Repeats() : 0;
}

// A quest that leads there may end its turn, and a lesson begin, before the building is asked.
void BuildingUI::ForceOpenPopup() {
    // The window must be closed, because OnPointerUp toggles and would shut an open one.
    if (Popup && !Popup->IsOpened.Get() && _needs->uIClickableZone.IsUnlocked()) OnPointerUp(false);
}

// A new building may still be falling from the sky.
Task<> BuildingUI::MeasureNowAndOnceItStands() {
    // Stays set for one frame, so TopOfBuilding can measure earlier if asked; the measurement
    // after that frame is then skipped. The one 1.5 seconds later takes place in either case.
    _mustMeasure = true;
    co_await Frames{1};
    MeasureIfChanged();
    co_await Seconds{1.5};
    Measure();
}

void BuildingUI::MeasureIfChanged() {
    if (std::exchange(_mustMeasure, false)) Measure();
}

// The finger hits the building as it looks now.
void BuildingUI::Measure() {
    const Mesh::Box box = BoundsOf(Owner());
    // Cuts the box off at _highestTap: a model reaching up to 9 with a limit of 6 takes taps up to
    // 6. The pivot below still uses the full height.
    const Mesh::Box tapped{box.low, With(box.high, {.y = std::min(box.high.y, _highestTap)})};
    BoxCollider& collider = *Owner().Find<BoxCollider>();
    collider._centre = tapped.Centre();
    collider._size = tapped.Half() * 2.f;
    // A collider that is off must stay off, since its state says whether the building takes taps;
    // one that is on is switched off and on again after its box has changed.
    if (collider.IsEnabled()) {
        collider.SetEnabled(false);
        collider.SetEnabled(true);
    }
    if (!_pointsAtTop) return;
    Vec3 top(box.Centre().x, box.high.y, box.Centre().z);
    // Only unlocked stations count, and they can only raise z: with the centre at 1 and stations
    // at 0 and 4, it becomes 4, or stays 1 while the second is locked.
    for (const StationInfo* spot : _building->BuildingInfo->Stations) // the last row is the highest on the screen
        if (spot->IsUnlocked.Get()) top.z = std::max(top.z, Owner().ToLocal(spot->Owner().Position()).z);
    _popupPivot->SetLocalPosition(top);
}

Vec3 BuildingUI::TopOfBuilding() {
    // Does a pending measurement at once, so the caller doesn't get the place from before the
    // building changed.
    MeasureIfChanged();
    return _popupPivot->Position();
}
