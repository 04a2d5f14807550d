#include "engine/widgets/WidgetTouches.h"

#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TakesOnlyTaps.h"
#include "engine/world/Screen.h"

static constexpr float Tremble = 0.01f, LongestTap = 0.03f; // shares of the screen's height
static constexpr double DoubleTap = 0.4;                    // seconds from press to press

static TouchTarget* Living(const Ref<TouchTarget>& target) {
    return target && target->IsActive() ? target.Get() : nullptr;
}

static TouchTarget* WhatTakesDrags(const Object* under) {
    for (; under; under = under->Parent())
        if (auto* list = under->Find<TouchTarget>(); list && list->TakesDrags()) return list;
    return nullptr;
}

static bool IsOverPark(const Object* under) { return !under || under->FindAbove<TakesOnlyTaps>(); }

void WidgetTouches::Step() {
    _notTaken.clear();
    for (const Touch& touch : _touches.Now()) {
        if (touch.phase == TouchPhase::Wheel) {
            Turn(touch);
        } else if (touch.phase == TouchPhase::Down) {
            Press(touch);
        } else if (const auto found = _fingers.find(touch.finger); found == _fingers.end()) {
            _notTaken.push_back({touch});
        } else if (touch.phase == TouchPhase::Move) {
            Move(found->second, touch);
        } else {
            Release(_fingers.extract(found).mapped(), touch);
        }
    }
}

void WidgetTouches::Press(const Touch& touch) {
    const Interface::Hit hit = _interface.TouchedAt(touch.place);
    Finger& finger = _fingers[touch.finger] = {.pressedAt = touch.place, .place = touch.place};
    finger.isOverPark = IsOverPark(hit.object);
    finger.list = WhatTakesDrags(hit.object);
    if (auto* list = dynamic_cast<ScrollView*>(finger.list.Get())) {
        const bool wasGliding = list->IsGliding();
        list->Stop();
        if (wasGliding) return GiveToList(finger, touch); // who touches it now only means that
    }
    if (hit.object && !hit.target) return;

    const double now = _clock.UnscaledTime();
    const bool isSecond = now - _last.at < DoubleTap && Way(_last.place, touch.place) < LongestTap;
    if (isSecond && !IsTheSame(hit.target, finger.list)) return;
    _last = {hit.target, finger.list, !hit.target, touch.place, now};
    if (hit.target) {
        finger.target = hit.target;
        Pressed.Raise(hit.target);
        hit.target->Press(touch);
    } else {
        finger.isParks = true;
        _notTaken.push_back({touch, isSecond ? ParkTouch::Press::TheSame : ParkTouch::Press::Anything});
    }
}

// In a list, where one thing is taken after the other, the next one that moves up is.
bool WidgetTouches::IsTheSame(TouchTarget* target, const Ref<TouchTarget>& list) const {
    if (!target || _last.isParks) return !target && _last.isParks;
    return target == _last.target.Get() || (list && list == _last.list);
}

void WidgetTouches::Move(Finger& finger, const Touch& touch) {
    const float way = Way(finger.pressedAt, finger.place = touch.place);
    finger.isTap = finger.isTap && way < LongestTap;
    if (way >= Tremble) finger.isOverPark ? GiveToPark() : GiveToList(finger, touch);
    if (finger.isParks)
        _notTaken.push_back({touch});
    else if (TouchTarget* target = Living(finger.target))
        target->Drag(touch);
}

void WidgetTouches::Release(Finger finger, const Touch& touch) {
    if (finger.isParks) return _notTaken.push_back({touch});
    TouchTarget* target = Living(finger.target);
    if (!target) return;
    const bool isOver = touch.phase == TouchPhase::Up && finger.isTap &&
                        Way(finger.pressedAt, touch.place) < LongestTap &&
                        _interface.TouchedAt(touch.place).target == target;
    if (isOver) Tapped.Raise(target);
    if (finger.target) target->Release(touch, isOver); // who heard of it may have destroyed it
}

void WidgetTouches::LetGo() {
    for (auto& [id, finger] : _fingers) {
        if (finger.isParks) continue;
        finger.isOverPark = false;
        finger.list = {};
        if (TouchTarget* target = Living(std::exchange(finger.target, {})))
            target->Release({id, TouchPhase::Up, finger.place}, false);
    }
}

void WidgetTouches::GiveToList(Finger& finger, const Touch& touch) {
    TouchTarget* list = Living(finger.list);
    if (!list || finger.target.Get() == list) return;
    if (TouchTarget* button = Living(std::exchange(finger.target, *list))) button->Release(touch, false);
    list->Press(touch);
}

// Whoever drags or pinches the park does so with all fingers, also with one that rests on a mark.
void WidgetTouches::GiveToPark() {
    for (auto& [id, finger] : _fingers) {
        if (!finger.isOverPark || std::exchange(finger.isParks, true)) continue;
        if (TouchTarget* mark = Living(std::exchange(finger.target, {})))
            mark->Release({id, TouchPhase::Up, finger.place}, false);
        _notTaken.push_back({{id, TouchPhase::Down, finger.place}, ParkTouch::Press::Nothing});
    }
}

void WidgetTouches::Turn(const Touch& wheel) {
    const Interface::Hit hit = _interface.TouchedAt(wheel.place);
    if (IsOverPark(hit.object))
        _notTaken.push_back({wheel});
    else if (auto* list = hit.object->FindAbove<ScrollView>(); list && list->IsActive())
        list->Wheel(wheel.wheel);
}

float WidgetTouches::Way(Vec2 from, Vec2 to) const { return glm::distance(from, to) / _screen.Size.Get().y; }
