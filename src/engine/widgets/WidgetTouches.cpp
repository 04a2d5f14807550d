#include "engine/widgets/WidgetTouches.h"

#include <algorithm>

#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/ChangesMeaning.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/MustBeMeant.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TakesOnlyTaps.h"
#include "engine/world/Screen.h"

static constexpr float Tremble = 0.01f, LongestTap = 0.03f; // shares of the screen's height
static constexpr float LongestSlip = 0.05f;                 // off what a finger taps, onto a price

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
    LetGoOfCovered();
}

void WidgetTouches::Press(const Touch& touch) {
    const Interface::Hit hit = _interface.TouchedAt(touch.place);
    Finger& finger = _fingers[touch.finger] = {.pressedAt = touch.place, .place = touch.place};
    for (auto& [id, each] : _fingers) each.atLastPress = each.place;
    finger.isOverPark = IsOverPark(hit.object);
    finger.list = WhatTakesDrags(hit.object);
    auto* list = dynamic_cast<ScrollView*>(finger.list.Get());
    const bool wasGliding = list && list->IsGliding();
    if (list) list->Stop();
    Tap tap = TapOn(wasGliding ? nullptr : hit.target, finger);
    if (!hit.object) tap.inPark = std::make_shared<PressedInPark>();
    const bool presses = Count(tap);
    if (wasGliding) return GiveToList(finger, touch); // who touches it now only means that
    if (!presses) return;
    if (hit.target) {
        finger.target = hit.target;
        finger.meaning = tap.meaning;
        Pressed.Raise(hit.target);
        hit.target->Press(touch);
    } else {
        finger.isParks = true;
        _notTaken.push_back({touch, tap.inPark});
    }
}

WidgetTouches::Tap WidgetTouches::TapOn(TouchTarget* target, const Finger& finger) {
    Tap tap{.place = finger.place, .target = target, .list = finger.list, .isOverPark = finger.isOverPark};
    if (!target) return tap;
    tap.meaning = ChangesMeaning::Now(*target);
    for (const Object* part = &target->Owner(); part; part = part->Parent()) tap.path += part->name + '/';
    return tap;
}

bool WidgetTouches::Count(Tap& tap) {
    tap.at = tap.followedAt = _clock.UnscaledTime();
    std::erase_if(_lastTaps, [&](const Tap& last) { return tap.at - last.followedAt >= DoubleTap; });
    const bool canBeMeant = _prices.CanBeMeant(tap.target.Get(), tap.place);
    const auto before = RowOf(tap);
    const bool answers = tap.target ? !tap.target->TakesDrags() : !!tap.inPark; // the ground of a list doesn't
    if (before == _lastTaps.end()) {
        _lastTaps.insert(_lastTaps.begin(), tap);
        if (!answers || !canBeMeant) _lastTaps.front().at = -DoubleTap; // only what has to be meant waits after it
        return (tap.target || tap.inPark) && canBeMeant;
    }
    before->middle = tap.middle = glm::mix(before->middle, tap.place, 1.0f / static_cast<float>(++before->count));
    tap.count = before->count;
    before->followedAt = tap.at;
    const bool isQuick = tap.at - before->at < DoubleTap;
    if (isQuick && !IsMeant(tap, *before)) {
        if (WaitsForRest(tap, *before)) before->at = tap.at;
        return false;
    }
    if (tap.target && tap.target != before->target && MustBeMeant::Holds(*tap.target)) return false; // at their border
    if (!canBeMeant) return false;
    if (!answers) return tap.target || tap.inPark;
    if (isQuick && tap.inPark && before->inPark) tap.inPark = before->inPark;
    _lastTaps.erase(before);
    _lastTaps.insert(_lastTaps.begin(), tap);
    return true;
}

// A finger that trembles on one button stays there, and slips onto a price farther than it would mean another place.
std::vector<WidgetTouches::Tap>::iterator WidgetTouches::RowOf(const Tap& tap) {
    const auto wayFrom = [&](const Tap& last) {
        return tap.target && tap.target == last.target ? 0 : Way(last.middle, tap.place);
    };
    const float longest = tap.target && MustBeMeant::Holds(*tap.target) ? LongestSlip : LongestTap;
    const auto nearest = std::ranges::min_element(_lastTaps, {}, wayFrom);
    return nearest != _lastTaps.end() && wayFrom(*nearest) < longest ? nearest : _lastTaps.end();
}

// In a list, where one thing is taken after the other, "Buy" is meant after "Buy", too. Over the park a finger may hit
// something beside what it pressed last.
bool WidgetTouches::IsMeant(const Tap& tap, const Tap& before) const {
    if (tap.inPark && before.inPark) return true; // the park knows more
    if (!tap.inPark && !tap.target) return false;
    if (tap.isOverPark && before.isOverPark && IsStillThere(before)) return true;
    const bool isAlike = tap.isOverPark ? tap.target == before.target : tap.path == before.path;
    return tap.target && isAlike && tap.meaning == before.meaning;
}

// Where the park, a list or the button itself has changed under the finger, each tap means what was there until the
// finger has rested. A window that has come answers sooner.
bool WidgetTouches::WaitsForRest(const Tap& tap, const Tap& before) const {
    if (tap.isOverPark) return !IsStillThere(before);
    return tap.target && (tap.target == before.target || (tap.list && tap.list == before.list));
}

bool WidgetTouches::IsStillThere(const Tap& tap) const {
    const Interface::Hit now = _interface.TouchedAt(tap.place);
    if (tap.inPark) return !now.object;
    return now.target && now.target == tap.target.Get() && ChangesMeaning::Now(*now.target) == tap.meaning;
}

void WidgetTouches::Move(Finger& finger, const Touch& touch) {
    const float way = Way(finger.pressedAt, finger.place = touch.place);
    finger.isTap = finger.isTap && way < LongestTap;
    if (way >= Tremble) finger.isOverPark ? GiveToPark() : GiveToList(finger, touch);
    NoticePinch(finger);
    if (finger.isParks)
        _notTaken.push_back({touch});
    else if (TouchTarget* target = Living(finger.target))
        target->Drag(touch);
}

void WidgetTouches::Release(Finger finger, const Touch& touch) {
    if (finger.isParks) return _notTaken.push_back({touch, {}, finger.isPinch});
    TouchTarget* target = Living(finger.target);
    if (!target) return;
    const bool isTap = finger.isTap && !finger.isPinch;
    const bool isOver = touch.phase == TouchPhase::Up && isTap && finger.meaning == ChangesMeaning::Now(*target) &&
                        Way(finger.pressedAt, touch.place) < LongestTap &&
                        _interface.TouchedAt(touch.place).target == target;
    if (isOver) Tapped.Raise(target);
    if (finger.target) target->Release(touch, isOver); // who heard of it may have destroyed it
}

void WidgetTouches::LetGo() {
    for (auto& [id, finger] : _fingers) LetGo(id, finger);
}

void WidgetTouches::LetGo(int id, Finger& finger) {
    if (finger.isParks) return;
    finger.isOverPark = false;
    finger.list = {};
    if (TouchTarget* target = Living(std::exchange(finger.target, {})))
        target->Release({id, TouchPhase::Up, finger.place}, false);
}

// A button held down would go on behind a window that another thumb has opened.
void WidgetTouches::LetGoOfCovered() {
    for (auto& [id, finger] : _fingers)
        if (IsCovered(finger)) LetGo(id, finger);
}

// What has moved away under the finger lies free elsewhere.
bool WidgetTouches::IsCovered(const Finger& finger) const {
    const TouchTarget* target = Living(finger.target);
    if (!target) return false;
    const auto isFreeAt = [&](Vec2 place) {
        const Object* touched = _interface.TouchedAt(place).object;
        while (touched && touched != &target->Owner()) touched = touched->Parent();
        return touched != nullptr;
    };
    return !isFreeAt(finger.pressedAt) && !isFreeAt(target->Owner().Find<Rect>()->MiddleOnScreen());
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
        _notTaken.push_back({{id, TouchPhase::Down, finger.place}});
    }
}

// Two thumbs tap one thing each. But once one of them travels over the park, neither taps anything, be it on a button;
// nor do they in a list that one of them moves. Two over the park move it at once, gently as they may.
void WidgetTouches::NoticePinch(const Finger& finger) {
    const bool movesList = finger.list && finger.target == finger.list;
    if (_fingers.size() < 2 || (!finger.isParks && !movesList)) return;
    const bool areBothOverPark =
        std::ranges::count_if(_fingers, [](const auto& each) { return each.second.isOverPark; }) > 1;
    if (Way(finger.atLastPress, finger.place) < (areBothOverPark ? Tremble : LongestTap)) return;
    for (auto& [id, each] : _fingers)
        if (finger.isParks || each.list == finger.list) each.isPinch = true;
}

void WidgetTouches::Turn(const Touch& wheel) {
    const Interface::Hit hit = _interface.TouchedAt(wheel.place);
    if (IsOverPark(hit.object))
        _notTaken.push_back({wheel});
    else if (auto* list = hit.object->FindAbove<ScrollView>(); list && list->IsActive())
        list->Wheel(wheel.wheel);
}

float WidgetTouches::Way(Vec2 from, Vec2 to) const { return glm::distance(from, to) / _screen.Size.Get().y; }
