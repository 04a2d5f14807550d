#include "park/buildings/UIBuildingWindow.h"

#include <algorithm>
#include <utility>

#include "engine/widgets/Canvas.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "engine/world/Screen.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "ui/base/MUI.h"
#include "ui/base/SafeAreaHelper.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/elements/WidePlace.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/input/InputZoned.h"
#include "view/input/UIClickableZone.h"

static constexpr float Foot = 320; // units that the main screen takes below

void UIBuildingWindow::Construct(InputZoned& input) {
    _lifetime.Add(Closed.Subscribe([this](Window*) { PooledClosed.Raise(this); }));
    _lifetime.Add(BaseOpened.Subscribe([&input](Window*) { input.Reset(); }));
}

void UIBuildingWindow::Init(BuildingComponent& building, Object& pivot, Alignment alignment) {
    Building = &building;
    _pivot = pivot;
    _alignment = alignment;
}

void UIBuildingWindow::OnOpened() {
    Window::OnOpened();
    CloseAtATouch();
    PooledOpened.Raise(this);
    MakeRoom();
}

// A finger that has rested on the park since before counts only once it moves.
void UIBuildingWindow::CloseAtATouch() {
    const UIClickableZone& zone = _needs->uIClickableZone;
    _restsAt = zone.PressedAt();
    _openedDisposable.Add(zone.EventPointerDown.Subscribe([this](const PointerEvent&) { _restsAt.reset(); }));
    _openedDisposable.Add(_needs->mCamera.CameraMover().EventPointerMoved.Subscribe([this, &zone] {
        const float tremble = 0.01f * _needs->screen.Size.Get().y;
        if (_restsAt && glm::distance(*_restsAt, zone.PressedAt().value_or(*_restsAt)) < tremble) return;
        _restsAt.reset();
        CloseByFade();
    }));
}

void UIBuildingWindow::OnClosed() {
    Window::OnClosed();
    GiveRoomBack();
}

void UIBuildingWindow::GiveRoomBack() {
    if (const auto room = std::exchange(_room, std::nullopt))
        _needs->mCamera.CameraMover().GoBackTo(room->parkWasAt, room->parkIsAt);
}

void UIBuildingWindow::KeepInSight() {
    if (!_room) return;
    const Vec3 wayBack = _room->parkWasAt - _needs->mCamera.CameraMover().Target();
    const Vec2 place =
        _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), Building->Owner().Position() - wayBack);
    const Vec2 end = _needs->mUI.ScaledRectSize() * 0.5f;
    if (std::abs(place.x) > end.x || place.y > end.y - TopRows || place.y < Foot - end.y) _room.reset();
}

// Units at the left and the right that are left to the icons there.
Vec2 UIBuildingWindow::FreeSides() const {
    return WidePlace::IsWide(_needs->mUI.ScaledRectSize()) ? Vec2(310, 270) : Vec2(24, 176);
}

// Where the tip of the tail must be for the window to lie between the upper and the lower row of the main screen.
Vec2 UIBuildingWindow::KeptOnScreen(Vec2 tip) const {
    static constexpr float Corner = 96; // units of the window that no tail reaches
    const SafeAreaHelper::Area free = _needs->safeAreaHelper.FreeArea();
    const Vec2 size = _needs->mUI.ScaledRectSize(), low = (free.low - 0.5f) * size, high = (free.high - 0.5f) * size;
    const float height = _body->Size().y, pivot = _body->Pivot().y;
    const float highest = high.y - TopRows - _standsOut - std::max(height * (1 - pivot), 0.f);
    const float lowest = low.y + Foot + std::max(height * pivot, 0.f);
    const Vec2 sides = FreeSides() + Corner;
    return {std::clamp(tip.x, low.x + sides.x, high.x - sides.y), std::max(std::min(tip.y, highest), lowest)};
}

bool UIBuildingWindow::LiesAbove() const { return _body->Pivot().y < 0.5f; }

// How much lower it lies than where it points to: below a building, its celebrations can be seen then. It goes no lower
// for that than the quests.
float UIBuildingWindow::Lower(Vec2 tip) const {
    static constexpr float Most = 90, Quests = 470; // units; above the end of the screen
    if (LiesAbove()) return 0;
    const float end = (_needs->safeAreaHelper.FreeArea().low.y - 0.5f) * _needs->mUI.ScaledRectSize().y;
    const float foot = tip.y - _body->Size().y * _body->Pivot().y;
    return std::clamp(foot - end - Quests, 0.f, Most);
}

Vec2 UIBuildingWindow::TipOnScreen(Vec3 cameraGoes) const {
    Vec3 place = _pivot->Position();
    if (_isInFront) {
        const Object& building = Building->Owner();
        const Mesh::Box box = BoundsOf(building);
        place = building.ToWorld({box.Centre().x, box.low.y, box.low.z});
    }
    return _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), place - cameraGoes);
}

// The park moves to make room for the window. Where it ends too soon for that, the window lies in front of the building
// instead of hiding it. Where a quest has led the player, the park stays afterwards.
void UIBuildingWindow::MakeRoom() {
    CameraMover& mover = _needs->mCamera.CameraMover();
    const CameraZoomModule& zoom = _needs->mCamera.ZoomModule();
    const float grows = _needs->mCamera.WorldCamera()._orthographicSize / zoom.TargetFOV(); // until the camera is there
    mover.GoBackNow(); // from the room that another window had
    const Vec3 wayBack = mover.WayLeft();
    for (const bool isInFront : {false, true}) {
        _isInFront = isInFront;
        _alignmentSetter->SetAlignment(isInFront ? Alignment::BottomCenter : _alignment);
        const Vec2 tip = TipOnScreen(wayBack) * grows, missing = (KeptOnScreen(tip) - tip) / grows;
        if (missing == Vec2(0)) return;
        const Vec3 target =
            mover.GetCameraTarget((_needs->mUI.ScaledRectSize() * 0.5f - missing) * _needs->mUI._canvas->Scale()) +
            wayBack;
        if (!isInFront && target.z > mover.ClampTarget(target).z) continue;
        const Room room{mover.Target(), mover.ClampTarget(target)};
        if (!zoom.IsBlending()) _room = room;
        return mover.BlendToTarget(room.parkIsAt);
    }
}

bool UIBuildingWindow::IsParkCovered(const MUI& ui) {
    return std::ranges::any_of(ui.GetOpenedWindows(), [](const Window* window) {
        return !window->IsFadingAway() && (window->QueuedAs() || window->Owner().Find<UIPopupAnimator>());
    });
}

void UIBuildingWindow::LateUpdate() {
    if (IsParkCovered(_needs->mUI)) return Close(); // both were called at once
    UpdatePosition(false);
}

// At the side of the screen the tail slides along the body.
void UIBuildingWindow::UpdatePosition(bool immediate) {
    if (!_pivot) return;
    Vec2 tip = KeptOnScreen(TipOnScreen());
    tip.y -= Lower(tip);
    const Vec2 now = _body->AnchoredPosition();
    const Vec2 place = immediate ? tip : glm::mix(now, tip, std::min(Clock::UnscaledDeltaTime() * LerpPower, 1.f));
    const Vec2 room = (_needs->mUI.ScaledRectSize().x - _body->Size().x) * 0.5f - FreeSides();
    const float middle = std::max(std::min(place.x, room.y), -room.x);
    _alignmentSetter->PointAt(place.x - middle);
    const float tail = (_body->Pivot().x - 0.5f) * _body->Size().x; // as far as it could slide
    _body->SetAnchoredPosition({middle + tail, place.y});
}

void UIBuildingWindow::FadeIn() {
    UpdatePosition(true);
    Object& body = _body->Owner();
    Moving().Kill(body);
    Moving().Kill(*_canvasGroup);
    body.SetLocalScale(Vec3(0.35f));
    FadeTo(Moving(), *_canvasGroup, 1, 0.12).From(0.1f);
    Moving().Scale(body, Axis::Y, 1, 0.14).With({Ease::OutBack, 1.05f});
    Moving().Scale(body, Axis::X, 1, 0.13).With({Ease::OutBack, 1.1f});
}

Tween UIBuildingWindow::FadeOut() {
    GiveRoomBack(); // before the next window makes room for itself
    Object& body = _body->Owner();
    Moving().Kill(body);
    Moving().Kill(*_canvasGroup);
    FadeTo(Moving(), *_canvasGroup, 0, 0.12).With(Ease::InSine);
    return Moving().Scale(body, Vec3(0.2f), 0.12).With(Ease::InSine);
}
