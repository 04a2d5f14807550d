/*
 * Keeps the button of a live event in step with its timer. Follow subscribes to the event's state,
 * and each state passes through UpdateView, which picks the view, starts the countdown anew and
 * sets the button's order among its neighbours. A state without a view hides the button.
 * SwitchToCompleted changes only what is shown, so the next state that has a view undoes it
 * through DisableAll.
 */
#include "events/screen/OpenEventButton.h"

#include <ranges>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Label.h"
#include "events/periods/IEventTimer.h"
#include "events/screen/TimeLeft.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<OpenEventButton> openEventButtonKind;

LockableButton& OpenEventButton::Lockable() const { return *Owner().Find<LockableButton>(); }
Signal<>& OpenEventButton::Clicked() const { return Lockable().OnClick(); }
void OpenEventButton::SetMarker(bool isShown) const { Owner().Find<ScreenButton>()->_marker->SetActive(isShown); }

void OpenEventButton::ShowArrow() {
    // A second arrow would overwrite the pointer to the first, which could then never go back to
    // the pool.
    if (_arrow) return;
    _arrow = &_needs->mPool.Get(_arrowTemplate, {.parent = _arrowParent.Get(), .localPosition = Vec3(0)});
    _inFront = ScreenButton::PutInFront(Owner());
}

void OpenEventButton::HideArrow() {
    if (_arrow) std::exchange(_arrow, nullptr)->ReturnToPool();
    _inFront.reset();
}

void OpenEventButton::Follow(const IEventTimer& timer) {
    // Ends the following of an earlier timer. The new subscription keeps a reference, so the timer
    // has to outlive it.
    _lifetime.Clear();
    _lifetime.Add(
        timer.CurrentEventState().Subscribe([this, &timer](ChallengeEventState state) { UpdateView(timer, state); }));
}

void OpenEventButton::UpdateView(const IEventTimer& timer, ChallengeEventState state) {
    // Before the early return, so that a hidden button doesn't go on counting.
    _stateDisposable.Clear();
    const auto view = _views.find(state);
    Owner().SetActive(view != _views.end());
    if (view == _views.end()) return;
    DisableAll();
    view->second->SetActive(true);
    _currentState.Set(state);
    _stateDisposable.Add(FollowTimeLeft(*_time, timer, state));
    const bool isOn = state == ChallengeEventState::Active;
    auto& button = *Owner().Find<ScreenButton>();
    button.statusTerm = isOn ? "EventEndsIn" : "EventStartsIn";
    // Of the events at the same place the one that ends first stands in front, and those that are still to come behind.
    static constexpr double LongerThanAny = 365 * 86400.; // seconds
    // Now plus the remaining time is the moment when the state ends, so buttons updated at
    // different times can be compared. An event ending in two hours comes before one ending in
    // three, and one that starts in ten minutes gets a year on top and comes after both.
    const std::chrono::duration<double> now = _needs->clock.Now().time_since_epoch();
    button._order = now.count() + timer.RemainingTime().Get() + (isOn ? 0 : LongerThanAny);
}

void OpenEventButton::SwitchToCompleted() const {
    DisableAll();
    _time->Owner().SetActive(false);
    _completedView->SetActive(true);
}

void OpenEventButton::DisableAll() const {
    _time->Owner().SetActive(true);
    _completedView->SetActive(false);
    for (const Ref<Object>& view : _views | std::views::values) view->SetActive(false);
}
