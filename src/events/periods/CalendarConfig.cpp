#include "events/periods/CalendarConfig.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "engine/scene/Numbers.h"

using std::chrono::days, std::chrono::local_days, std::chrono::year;

static constexpr local_days CalendarOrigin{year{2024} / 1 / 1};

static int FloorOf(int a, int b) { return (a - GetRemainder(a, b)) / b; }

int CalendarEventTypeConfiguration::EventAmountInCycle() const {
    return static_cast<int>(std::ranges::count(DayConfigurations, true, &CalendarDayConfiguration::IsActive));
}

int CalendarEventTypeConfiguration::DaysInCycle() const {
    int days = 0;
    for (const CalendarDayConfiguration& cell : DayConfigurations) days += cell.DayAmount;
    return days;
}

CalendarEventTypeConfiguration::ActiveCell CalendarEventTypeConfiguration::Cell(int number) const {
    const auto turn = CalendarEventsOrder.begin() + GetRemainder(number, static_cast<int>(CalendarEventsOrder.size()));
    const bool isFirstTurn = std::find(CalendarEventsOrder.begin(), turn, *turn) == turn;
    int before = FloorOf(number, EventAmountInCycle()) * DaysInCycle();
    int activeOnes = GetRemainder(number, EventAmountInCycle());
    for (const CalendarDayConfiguration& cell : DayConfigurations) {
        if (cell.IsActive && activeOnes-- == 0) {
            const local_days start = CalendarOrigin + days(before);
            return {number, isFirstTurn ? std::optional(*turn) : std::nullopt, start, start + days(cell.DayAmount)};
        }
        before += cell.DayAmount;
    }
    throw std::logic_error("a group of events has no active days");
}

CalendarEventTypeConfiguration::ActiveCell CalendarEventTypeConfiguration::LastBegunAt(LocalInstant moment) const {
    const int day = static_cast<int>((floor<days>(moment) - CalendarOrigin).count());
    int number = FloorOf(day, DaysInCycle()) * EventAmountInCycle() - 1;
    int before = 0;
    for (const CalendarDayConfiguration& cell : DayConfigurations) {
        if (cell.IsActive && before <= GetRemainder(day, DaysInCycle())) ++number;
        before += cell.DayAmount;
    }
    return Cell(number);
}

std::string CalendarEventTypeConfiguration::Fault(int calendarDays) const {
    const char* group = boost::describe::enum_to_string(EventsType, "?");
    const bool isLong = std::ranges::all_of(DayConfigurations, [](const auto& cell) { return cell.DayAmount > 0; });
    if (!isLong || DaysInCycle() != calendarDays) return fmt::format("day amount is wrong in {}", group);
    for (std::size_t i = 1; i < DayConfigurations.size(); ++i)
        if (DayConfigurations[i].IsActive == DayConfigurations[i - 1].IsActive)
            return fmt::format("can't be the same active type in a row {} {} {}", i, i - 1, group);
    return EventAmountInCycle() > 0 ? "" : fmt::format("no event ever takes place in {}", group);
}

std::string CalendarConfigJson::Fault() const {
    for (const CalendarEventTypeConfiguration& group : _typeConfigurations)
        if (std::string fault = group.Fault(_calendarDays); !fault.empty()) return fault;
    std::string fault;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<ConcreteCalendarEventType>>([&](auto type) {
        if (!std::ranges::any_of(_typeConfigurations, [&](const auto& group) {
                return std::ranges::count(group.CalendarEventsOrder, type.value) > 0;
            }))
            fault = fmt::format("{} never takes place", type.name);
    });
    return fault;
}

const CalendarEventTypeConfiguration& CalendarConfigJson::GetEventTypeConfiguration(
    ConcreteCalendarEventType type) const {
    return *std::ranges::find_if(_typeConfigurations, [type](const CalendarEventTypeConfiguration& group) {
        return std::ranges::count(group.CalendarEventsOrder, type) > 0;
    });
}
const CalendarEventTypeConfiguration& CalendarConfigJson::GetEventTypeConfiguration(CalendarEventsType type) const {
    return *std::ranges::find(_typeConfigurations, type, &CalendarEventTypeConfiguration::EventsType);
}
