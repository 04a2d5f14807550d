#include "engine/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"

static const PictureKind<ScrollView> scrollViewKind;

static Vec2 ScaleOf(const Rect& content) { return content.Owner().LocalScale(); }

float ScrollView::Range() const {
    const Vec2 beyond = _content->Size() * ScaleOf(*_content) - Owner().Find<Rect>()->Size();
    return std::max(_isHorizontal ? beyond.x : beyond.y, 0.f);
}

float ScrollView::Scrolled() const { return Along(_content->AnchoredPosition()); }

void ScrollView::SetScrolled(float to) {
    if (to == Scrolled()) return;
    Vec2 place = _content->AnchoredPosition();
    (_isHorizontal ? place.x : place.y) = _isHorizontal ? -to : to;
    _content->SetAnchoredPosition(place);
    Moved.Raise(NormalizedPosition());
}

float ScrollView::NormalizedPosition() const {
    const float range = Range(), part = range > 0 ? Scrolled() / range : 0;
    return _isHorizontal ? part : 1 - part;
}

void ScrollView::SetNormalizedPosition(float position) {
    SetScrolled((_isHorizontal ? position : 1 - position) * Range());
}

bool ScrollView::IsGliding() const {
    static constexpr float SlowestSeen = 200, LeastSeen = 10; // units a second, and units
    if (!_isLetGo || !_content) return false;
    const float place = Scrolled(), beyondEnd = place - std::clamp(place, 0.f, Range());
    return std::abs(_speed) > SlowestSeen || std::abs(beyondEnd) > LeastSeen;
}

void ScrollView::MoveTo(const Rect& part) {
    const Vec2 begin = _content->Low() + Vec2(0, _content->Size().y),
               middle = Vec2(part.Owner().LocalPosition()) + part.Middle();
    const float room = std::abs(Along(Owner().Find<Rect>()->Size()));
    SetScrolled(std::clamp(Along((begin - middle) * ScaleOf(*_content)) - room / 2, 0.f, Range()));
}

void ScrollView::MoveBy(float units) {
    if (units != 0) SetScrolled(std::clamp(Scrolled() + units, 0.f, Range()));
}

void ScrollView::Press(const Touch& touch) {
    _speed = _movedThisStep = 0; // what the last finger did counts no more
    _touch = touch;
    _isLetGo = false;
}

void ScrollView::Drag(const Touch& touch) {
    if (!_touch || _touch->finger != touch.finger) return;
    const float unit = glm::length(Vec2(Owner().World()[0])); // pixels
    const float before = Scrolled();
    float by = Along(touch.place - _touch->place) / unit;
    if (before < 0 || before > Range()) by *= 0.4f; // beyond its end it follows unwillingly
    _touch = touch;
    SetScrolled(before + by);
    _movedThisStep += by;
}

void ScrollView::Release(const Touch& touch, bool) {
    if (!_touch || _touch->finger != touch.finger) return;
    _touch.reset();
    _isLetGo = true;
}

void ScrollView::Wheel(float notches) {
    static constexpr float Notch = 160; // units
    _speed = 0;
    SetScrolled(std::clamp(Scrolled() - notches * Notch, 0.f, Range()));
}

void ScrollView::Update() {
    const float step = Clock::UnscaledDeltaTime();
    if (_touch) {
        _speed = glm::mix(_speed, _movedThisStep / step, 0.5f);
        _movedThisStep = 0;
        return;
    }
    if (!_content) return;
    const float place = Scrolled(), end = std::clamp(place, 0.f, Range());
    if (place != end) { // springs back
        _speed = 0;
        const float rest = (place - end) * std::exp(-step / 0.06f);
        SetScrolled(std::abs(rest) < 0.5f ? end : end + rest);
    } else if (_speed != 0) {
        SetScrolled(place + _speed * step);
        _speed *= std::pow(0.05f, step); // left after a second
        if (std::abs(_speed) < 20) _speed = 0;
    } else {
        _isLetGo = false;
    }
}
