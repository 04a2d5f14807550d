#pragma once
#include <boost/describe.hpp>
#include <map>
#include <optional>
#include <set>
#include <string_view>

#include "engine/frame/Clock.h"

class PrefsManager;

// What every live event goes through, again and again.
enum class ChallengeEventState { Undefined = 0, StartingSoon = 1, Active = 2, Inactive = 3 };
BOOST_DESCRIBE_ENUM(ChallengeEventState, Undefined, StartingSoon, Active, Inactive)

ChallengeEventState NextState(ChallengeEventState state);

enum class EventTimerLogic { None = 0, Own = 1, Calendar = 2 };
BOOST_DESCRIBE_ENUM(EventTimerLogic, None, Own, Calendar)

// Events live by the player's own calendar: a day has 24 hours, also where summer time begins. So all their moments are
// local ones; the zone matters in saves only.
using EventSpan = LocalInstant::duration;
using EventTimings = std::map<ChallengeEventState, EventSpan>; // how long each state lasts

LocalInstant DayStart(LocalInstant moment);
LocalInstant NearestDayStart(LocalInstant moment); // at noon the next one

// One state of an event, from its beginning to its end.
struct EventPeriod {
    LocalInstant start{}, end{};
    ChallengeEventState state = ChallengeEventState::Undefined;
    EventTimerLogic logic = EventTimerLogic::None; // who decided on it
    bool wasActiveYet = false;                     // the event, once at least
    bool isFixed = false;                          // the calendar leaves it as it is until it ends

    bool Contains(LocalInstant moment) const { return start <= moment && moment < end; }
    bool operator==(const EventPeriod&) const = default;
};
std::optional<EventPeriod> LoadPeriod(PrefsManager& prefs, const Clock& clock, std::string_view key);
void SavePeriod(PrefsManager& prefs, const Clock& clock, std::string_view key, const EventPeriod& period);

// The states that have been passed once. Until then they last as long as suits a new player.
using PassedStates = std::set<ChallengeEventState>;
PassedStates LoadPassedStates(PrefsManager& prefs, std::string_view key);
void SavePassedStates(PrefsManager& prefs, std::string_view key, const PassedStates& states);
inline const PassedStates AllStatesPassed{ChallengeEventState::StartingSoon, ChallengeEventState::Active,
                                          ChallengeEventState::Inactive};
