#include "engine/widgets/WidgetTouches.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TouchTarget.h"

static TouchTarget* Living(const Ref<TouchTarget>& target) {
    return target && target->IsActive() ? target.Get() : nullptr;
}

void WidgetTouches::Step() {
    _notTaken.clear();
    for (const Touch& touch : _touches.Now()) {
        if (touch.phase == TouchPhase::Wheel)
            Turn(touch);
        else
            Give(touch);
    }
}

void WidgetTouches::Give(const Touch& touch) {
    if (touch.phase == TouchPhase::Down) {
        _held.erase(touch.finger);
        const Interface::Hit hit = _interface.TouchedAt(touch.place);
        if (hit.object) _held[touch.finger] = {hit.target, touch.place};
        if (hit.target) {
            Pressed.Raise(hit.target);
            hit.target->Press(touch);
        }
    }
    const auto held = _held.find(touch.finger);
    if (held == _held.end()) {
        _notTaken.push_back(touch);
    } else if (touch.phase == TouchPhase::Move) {
        Travel(held->second, touch);
        if (TouchTarget* target = Living(held->second.target)) target->Drag(touch);
    } else if (touch.phase == TouchPhase::Up) {
        TouchTarget* target = Living(held->second.target);
        _held.erase(held);
        if (!target) return;
        const bool isOver = _interface.TouchedAt(touch.place).target == target;
        const Ref<TouchTarget> self(*target); // who hears of it may destroy it
        if (isOver) Tapped.Raise(target);
        if (self) target->Release(touch, isOver);
    }
}

void WidgetTouches::LetGo() {
    for (auto& [finger, held] : _held)
        if (TouchTarget* target = Living(std::exchange(held.target, {})))
            target->Release({finger, TouchPhase::Up, held.pressedAt}, false);
}

// A finger that moves on a button of a list means the list.
void WidgetTouches::Travel(Held& held, const Touch& touch) {
    TouchTarget* target = Living(held.target);
    if (held.hasTravelled || !target) return;
    static constexpr float Least = 24; // units
    const float unit = glm::length(Vec2(target->Owner().World()[0]));
    if (glm::distance(touch.place, held.pressedAt) < Least * unit) return;
    held.hasTravelled = true;
    for (const Object* o = &target->Owner(); o; o = o->Parent()) {
        auto* mover = o->Find<TouchTarget>();
        if (!mover || !mover->IsActive() || !mover->TakesDrags()) continue;
        if (mover == target) return;
        held.target = mover;
        target->Release(touch, false);
        mover->Press(touch);
        return;
    }
}

void WidgetTouches::Turn(const Touch& wheel) {
    const Interface::Hit hit = _interface.TouchedAt(wheel.place);
    if (!hit.object)
        _notTaken.push_back(wheel);
    else if (auto* list = hit.object->FindAbove<ScrollView>(); list && list->IsActive())
        list->Wheel(wheel.wheel);
}
