#pragma once
#include <boost/describe.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/frame/Clock.h"
#include "events/stars/StarAmountProvider.h"

enum class ConcreteCalendarEventType { Challenge = 0, IceCream = 1, CandyShop = 2 };
BOOST_DESCRIBE_ENUM(ConcreteCalendarEventType, Challenge, IceCream, CandyShop)

struct CalendarDayConfiguration {
    bool IsActive = false;
    int DayAmount = 0;
};
BOOST_DESCRIBE_STRUCT(CalendarDayConfiguration, (), (IsActive, DayAmount))

// The cells of a group of events, of some days each, over and over again. In the active ones the group's events run,
// one in each, in turn.
struct CalendarEventTypeConfiguration {
    CalendarEventsType EventsType = CalendarEventsType::ResourceEvent;
    std::vector<ConcreteCalendarEventType> CalendarEventsOrder;
    std::vector<CalendarDayConfiguration> DayConfigurations;

    // Active cells are numbered; the first one since the calendar began is 0.
    struct ActiveCell {
        int number;
        std::optional<ConcreteCalendarEventType> owner; // nobody where the event had its turn already
        LocalInstant start, end;
        bool Contains(LocalInstant moment) const { return start <= moment && moment < end; }
    };
    ActiveCell Cell(int number) const;
    ActiveCell LastBegunAt(LocalInstant moment) const;

    int EventAmountInCycle() const;
    int DaysInCycle() const;
    std::string Fault(int calendarDays) const;
};
BOOST_DESCRIBE_STRUCT(CalendarEventTypeConfiguration, (), (EventsType, CalendarEventsOrder, DayConfigurations))

// When which live event takes place: the studio's plan, which repeats itself from 2024 on.
struct CalendarConfigJson {
    int _configVersion = 0;
    int _calendarDays = 28;
    std::vector<CalendarEventTypeConfiguration> _typeConfigurations;

    const CalendarEventTypeConfiguration& GetEventTypeConfiguration(ConcreteCalendarEventType type) const;
    const CalendarEventTypeConfiguration& GetEventTypeConfiguration(CalendarEventsType type) const;
    std::string Fault() const; // why the events can't live by it; empty when they can
};
BOOST_DESCRIBE_STRUCT(CalendarConfigJson, (), (_configVersion, _calendarDays, _typeConfigurations))
