/*
 * Fits the saved period of each live event to a remote plan whose cells each belong to one event
 * of a group. Events join through AddEvent while the park is made; once the star amount is known,
 * each group starts when its stars are reached, and a resumed game adjusts the open groups again.
 * Both ways lead through AdjustTypeTimers, which settles the event in progress first and the
 * others around it. A timer that asks for a new state during play goes through its end checker
 * straight to AdjustSingleTimer.
 */
#include "events/periods/MCalendar.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <array>

#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Numbers.h"
#include "events/periods/MGameEvent.h"
#include "park/levels/MGame.h"
#include "saves/PrefsManager.h"
#include "saves/time/FirstStart.h"

namespace RemoteKeys {
static const RemoteKey<std::string> CalendarConfig{"calendar_config"};
static const RemoteKey<bool> UseCalendar{"use_calendar"};
} // namespace RemoteKeys

using std::chrono::hours, std::chrono::seconds;
using enum ChallengeEventState;

static const ServiceKind<MCalendar> mCalendarKind;

void MCalendar::Construct(const MRemoteConfig& remotes) {
    // MGameEvent asks IsOn before it joins, so this must be settled before the events make their
    // timers.
    _isOn = remotes.GetBooleanValue(RemoteKeys::UseCalendar);
    if (_isOn) _calendarConfigJson = remotes.GetRecord<CalendarConfigJson>(RemoteKeys::CalendarConfig);
}

LocalInstant MCalendar::Now() const { return _needs->clock.ToLocal(_needs->clock.Now()); }

void MCalendar::AddEvent(MGameEvent& event) {
    _calendarEvents[_calendarConfigJson.GetEventTypeConfiguration(event.Type()).EventsType].push_back(&event);
    _lifetimeDisposable.Add(event.CalendarTimer()->NewStateRequired.Subscribe([this, &event] {
        // A request is handed on only while the checker is empty, so a timer that asks again does
        // not pile up switches.
        if (event.EndChecker().IsEmpty())
            event.EndChecker().CheckAndInvoke([this, &event] { AdjustSingleTimer(event, nullptr, true, false); }, true);
    }));
}

void MCalendar::Wake() {
    if (!_isOn) return;
    _lifetimeDisposable.Add(_needs->mGame.GameResumedAgain.Subscribe([this] {
        if (_needs->mGame.StarsAmountInitialized.Get()) AdjustAllTimers();
    }));
    _lifetimeDisposable.Add(FirstTrue(_needs->mGame.StarsAmountInitialized, [this] { InvokeEvents(); }));
}

// Each group once the player has the stars for it.
void MCalendar::InvokeEvents() {
    for (const auto& [type, events] : _calendarEvents)
        _lifetimeDisposable.Add(_needs->starAmountProvider.WhenThere(
            type, WasThere(events), std::bind(&MCalendar::OnStarAmountReached, this, type)));
}

bool MCalendar::WasThere(const Events& events) {
    return std::ranges::any_of(events, [](const MGameEvent* event) { return event->Timer().IsStartedOnce(); });
}

void MCalendar::OnStarAmountReached(CalendarEventsType type) {
    if (_lockedTypes.contains(type)) return;
    // Periods are settled before the modules wake, so that these start from the present one.
    AdjustTypeTimers(type, true);
    for (MGameEvent* event : _calendarEvents.at(type)) event->InvokeModulesAwake();
}

// Somebody comes back. While a window shows one event, none of its group ends.
void MCalendar::AdjustAllTimers() {
    for (const auto& [type, events] : _calendarEvents) {
        if (_lockedTypes.contains(type) || !IsOpen(type)) continue;
        const auto shown = std::ranges::find_if(events, [](MGameEvent* e) { return !e->EndChecker().CanEndNow(); });
        if (shown == events.end()) {
            AdjustTypeTimers(type, false);
            continue;
        }
        // The others stay locked until the shown event's checker runs AdjustTypeTimers, which
        // unlocks the whole group before it changes anything.
        for (MGameEvent* event : events) {
            if (event == *shown) continue;
            event->EndChecker().Clear();
            event->EndChecker().Lock();
        }
        (*shown)->EndChecker().CheckAndInvoke(std::bind(&MCalendar::AdjustTypeTimers, this, type, false), false);
    }
}

bool MCalendar::IsOpen(CalendarEventsType type) const {
    const int park = _needs->gameStats.LevelNumber();
    if (park < _needs->starAmountProvider.GetLevelNumberFor(type)) return false;
    // Stars count only in park 0, and not even there once an event of the group has a saved
    // period. In park 2 a group that needs park 1 is open whatever the stars.
    return park > 0 || _needs->mGame.LevelStarsAmount.Get() >= _needs->starAmountProvider.GetStartAmountFor(type) ||
           WasThere(_calendarEvents.at(type));
}

// The others go round the one that is there already.
void MCalendar::AdjustTypeTimers(CalendarEventsType type, bool isFirstInvoke) {
    const Events& events = _calendarEvents.at(type);
    for (MGameEvent* event : events) event->EndChecker().Unlock();
    MGameEvent* const main = MainEvent(events);
    // The main event goes first because PeriodNow places the others around its saved period, which
    // this call may still extend.
    if (main) AdjustSingleTimer(*main, main, false, isFirstInvoke);
    for (MGameEvent* event : events)
        if (event != main) AdjustSingleTimer(*event, main, false, isFirstInvoke);
}

// A saved active period that covers this moment wins over the plan's owner of the day. Either way
// the event has saved data, which PeriodNow relies on when it dereferences the main event's
// period.
MGameEvent* MCalendar::MainEvent(const Events& events) const {
    const LocalInstant now = Now();
    for (MGameEvent* event : events)
        if (const auto& period = event->CalendarTimer()->SavedData();
            period && period->state == Active && period->Contains(now))
            return event;
    for (MGameEvent* event : events) {
        const auto cell = _calendarConfigJson.GetEventTypeConfiguration(event->Type()).LastBegunAt(now);
        if (event->CalendarTimer()->SavedData() && cell.Contains(now) && cell.owner == event->Type()) return event;
    }
    return nullptr;
}

// What passed between two periods, while the player was away; a whole round when the same state comes again.
static std::vector<ChallengeEventState> GetPassedStates(const EventPeriod& before, const EventPeriod& now) {
    static constexpr std::array Order{StartingSoon, Active, Inactive};
    std::vector<ChallengeEventState> passed;
    // Periods with the same end count as one, even if their starts differ, so nothing is reported
    // as passed.
    if (before.end != now.end) AddCyclic(before.state, now.state, Order, now.end > before.end, passed);
    return passed;
}

void MCalendar::AdjustSingleTimer(MGameEvent& event, const MGameEvent* main, bool isInRuntime, bool isFirstInvoke) {
    const LocalInstant now = Now();
    CalendarTimer& timer = *event.CalendarTimer();
    const std::optional<EventPeriod> before = timer.SavedData();
    if (IsClockBeforeFirstStart(_needs->prefsManager, _needs->clock)) { // the event stays as it is
        if (before) timer.Refresh(false);
        return;
    }
    const PrefsManager::Batch together(_needs->prefsManager);

    // An active period from the event's own cycle is kept although the plan did not set it, so
    // switching the calendar on does not cut it short. Other periods that are not fixed are
    // planned anew each time.
    const bool isKept = before && before->Contains(now) &&
                        (before->isFixed || (before->logic == EventTimerLogic::Own && before->state == Active));
    EventPeriod next = !isKept                   ? PeriodNow(event, main)
                       : before->state == Active ? ExtendActiveEvent(event, *before)
                                                 : *before;
    // Being fixed, this countdown is kept by later adjustments until its 120 seconds are over,
    // although the plan already says active.
    const EventPeriod soon{now, now + SoonTiming, StartingSoon, EventTimerLogic::Calendar, false, true};
    if (isKept || next.state != Active) {
        // as the plan says
    } else if (isFirstInvoke && !(before && before->wasActiveYet)) {
        // A new player who comes at 10:00 to an event ending at 18:00 first gets a countdown to
        // 10:02. Coming back at 10:05 finds that countdown saved, and the event begins. Had it
        // ended at 11:00, it would be inactive until then.
        const bool wasAnnounced = before && before->state == StartingSoon && before->isFixed; // by this very countdown
        if (next.end - now <= hours(1))
            next = {now, next.end, Inactive, EventTimerLogic::Calendar};
        else if (!wasAnnounced)
            next = soon;
    } else if (isInRuntime && before && before->state == Active && next.start - before->end < seconds(10)) {
        // Two active periods in a row, as when one ends at the midnight at which the next begins,
        // get a countdown between them. The mark below keeps a later start of the game from
        // treating the player as new.
        next = soon;
        next.wasActiveYet = true;
    }
    // Raised before the new period is stored, so listeners still find the old one in the timer.
    if (before && !isInRuntime && !isKept)
        for (const ChallengeEventState state : GetPassedStates(*before, next)) timer.StatePassedOffline.Raise(state);
    timer.SetSavedData(next, isInRuntime);
    timer.Refresh(isInRuntime);
}

// What the plan says of this moment. An event takes place only on days on which no other of its group still does.
EventPeriod MCalendar::PeriodNow(const MGameEvent& event, const MGameEvent* main) const {
    const LocalInstant now = Now();
    const CalendarEventTypeConfiguration& config = _calendarConfigJson.GetEventTypeConfiguration(event.Type());
    const std::optional<EventPeriod>& saved = event.CalendarTimer()->SavedData();
    const EventPeriod* other = main && main != &event ? &*main->CalendarTimer()->SavedData() : nullptr;

    const auto today = config.LastBegunAt(now);
    if (!other && today.Contains(now) && today.owner == event.Type())
        return {today.start, today.end, Active, EventTimerLogic::Calendar, true, true};

    auto before = today, next = today.Contains(now) ? today : config.Cell(today.number + 1);
    // Both walks stop only at a cell the event owns, so the plan must give it one. Cells that
    // overlap the main event's period are passed over; one that merely touches it is allowed.
    while (before.owner != event.Type() || (other && before.end > other->start))
        before = config.Cell(before.number - 1);
    while (next.owner != event.Type() || (other && next.start < other->end)) next = config.Cell(next.number + 1);
    const bool wasActiveYet = saved && saved->wasActiveYet;
    // If the next own cell begins at midnight on the 10th, the 43200 seconds put this at noon on
    // the 9th: inactive before that, starting soon from then on.
    const LocalInstant soonFrom = next.start - ComingSoonTiming;
    return soonFrom <= now ? EventPeriod{soonFrom, next.start, StartingSoon, EventTimerLogic::Calendar, wasActiveYet}
                           : EventPeriod{before.end, soonFrom, Inactive, EventTimerLogic::Calendar, wasActiveYet};
}

// One that began before the calendar was switched on, or changed, lasts as long as the days that are its own.
EventPeriod MCalendar::ExtendActiveEvent(const MGameEvent& event, EventPeriod period) const {
    const CalendarEventTypeConfiguration& config = _calendarConfigJson.GetEventTypeConfiguration(event.Type());
    const auto ownCell = [&](LocalInstant inside) {
        const auto cell = config.LastBegunAt(inside);
        return cell.Contains(inside) && cell.owner == event.Type() ? std::optional(cell) : std::nullopt;
    };
    // Two seconds inwards, a boundary falls into the cell it belongs to: an end at 00:00:00 is
    // looked up at 23:59:58 of the day before.
    const LocalInstant atEnd = period.end - seconds(2);
    const auto from = ownCell(period.start + seconds(2)), to = ownCell(atEnd);
    if (to) spdlog::warn(atEnd > to->start ? "good" : "smth wrong");
    if (from) spdlog::warn("good");
    // Each side reaches to the edge of an own cell or stays where it was. An end at 10:00 inside
    // an own cell that lasts until midnight moves to midnight.
    EventPeriod extended{from ? from->start : period.start, to ? to->end : period.end, Active,
                         EventTimerLogic::Calendar};
    // Fixed from now on, the period is still kept after its logic has changed to the calendar's.
    extended.wasActiveYet = extended.isFixed = true;
    return extended;
}
