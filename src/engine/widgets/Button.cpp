/*
 * Touches only note times and flags here; ShowState works out from the time gone by how deep the
 * button is, and passes that to the panel and the face. OnSight calls it until the motion has come
 * to rest, then again only if the button's usability changes.
 */
#include "engine/widgets/Button.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"

static const PictureKind<Button> buttonKind;

bool Button::IsUsable() const {
    if (!_isInteractable || !IsActive()) return false;
    for (const Object* o = &Owner(); o; o = o->Parent())
        if (const auto* group = o->Find<CanvasGroup>(); group && !group->_isInteractable) return false;
    return true;
}

void Button::Click() {
    if (IsUsable()) Clicked.Raise();
}

static constexpr double SplashTime = 0.35; // seconds

void Button::Press(const Touch&) {
    _isPressed = true;
    // Decided at the press and kept through the release, so the way back matches the way down.
    _givesWay = _face && IsUsable();
    _isAtRest = false;
    _changedAt = _splashedAt = _needs->clock.UnscaledTime();
    PointerDown.Raise();
}

void Button::Release(const Touch&, bool isOver) {
    _isPressed = _isAtRest = false;
    _changedAt = _needs->clock.UnscaledTime();
    // With a press at 10.0, a release at 10.2 lets the first splash run on, while one at 10.5
    // starts a second.
    if (isOver && _changedAt > _splashedAt + SplashTime) _splashedAt = _changedAt; // it was held
    const Ref<Button> self(*this);                                                 // a listener may destroy it
    PointerUp.Raise();
    if (isOver && self) Click();
}

void Button::Disable() {
    _isPressed = false;
    // Below 0 means no touch to show, so the next ShowState finds the button at rest and
    // unsplashed.
    _changedAt = _splashedAt = -1;
}

void Button::OnSight() {
    if (!_isAtRest || IsUsable() != _looksUsable) ShowState();
}

// How deep it still is after so many seconds: it springs up beyond its rest, at once, since a window may soon cover it,
// and swings out ever slower.
static double SpringsBack(double seconds) {
    static constexpr double First = 0.13, Calms = 0.15; // seconds
    static constexpr double Slower = 0.35;              // seconds that swings grow longer in one
    return std::exp(-seconds / Calms) * std::cos(2 * std::numbers::pi * seconds / (First + Slower * seconds));
}

void Button::ShowState() {
    const bool isUsable = _looksUsable = IsUsable();
    static constexpr double DownTime = 0.05, BackTime = 0.54;
    const double since = _needs && _changedAt >= 0 ? _needs->clock.UnscaledTime() - _changedAt : BackTime;
    // While pressed, sinking takes only 0.05 s, but the splash must run out before updates may
    // stop.
    _isAtRest = since >= (_isPressed ? SplashTime : BackTime);
    const auto part = [&](double time) { return std::min(since / time, 1.); };
    const double sunk = _isPressed ? part(DownTime) : _isAtRest ? 0 : SpringsBack(since);
    _pressedBy = _givesWay ? static_cast<float>(sunk) : 0;

    auto* panel = Owner().Find<Panel>();
    if (!panel) return;
    panel->shownTone = isUsable ? std::nullopt : _lockedTone;
    panel->sunk = _pressedBy;
    const bool splashes = _givesWay && _splashedAt >= 0;
    panel->splash =
        splashes ? static_cast<float>(std::min((_needs->clock.UnscaledTime() - _splashedAt) / SplashTime, 1.)) : 1;
    if (!_face || panel->_lip <= 0) return;
    static constexpr float Hop = 2; // times as high as the panel swings back
    // The face sinks by the lip's height less what stays of it when pressed; negative values lift
    // it, doubled.
    const float by = _pressedBy * (panel->_lip - Panel::PressedLip) * (_pressedBy < 0 ? Hop : 1);
    const Vec2 place = _face->AnchoredPosition();
    // Takes back the last offset before applying the new one, so moves by others in between are
    // kept. From 100, sinking by 6 gives 94; then by 2 gives 94 + 6 - 2 = 98.
    _face->SetAnchoredPosition({place.x, place.y + _sunkBy - by});
    _sunkBy = by;
}
