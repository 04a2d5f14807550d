#include "events/periods/EventPeriod.h"

#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/time/SavedTimes.h"

using namespace std::chrono;
using enum ChallengeEventState;

namespace {

struct ChallengeTimerSavedData {
    bool _wasActiveYet = false, _isStateFixed = false;
    EventTimerLogic _actualTimerLogic = EventTimerLogic::None;
    std::string _startDateTime, _endDateTime;
    ChallengeEventState _eventState = Undefined;
};
BOOST_DESCRIBE_STRUCT(ChallengeTimerSavedData, (),
                      (_wasActiveYet, _isStateFixed, _actualTimerLogic, _startDateTime, _endDateTime, _eventState))

struct FirstStateInfo {
    bool IsRecalculated = false;
};
BOOST_DESCRIBE_STRUCT(FirstStateInfo, (), (IsRecalculated))

struct ChallengeEventTimerSerializableData {
    std::map<ChallengeEventState, FirstStateInfo> _dictionary;
};
BOOST_DESCRIBE_STRUCT(ChallengeEventTimerSerializableData, (), (_dictionary))

LocalInstant ReadLocalMoment(const Clock& clock, const std::string& text) {
    return clock.ToLocal(ParseToTimeAhead(clock, text));
}

} // namespace

ChallengeEventState NextState(ChallengeEventState state) {
    return state == StartingSoon ? Active : state == Active ? Inactive : StartingSoon;
}

LocalInstant DayStart(LocalInstant moment) { return floor<days>(moment); }
LocalInstant NearestDayStart(LocalInstant moment) { return DayStart(moment + hours(12)); }

std::optional<EventPeriod> LoadPeriod(PrefsManager& prefs, const Clock& clock, std::string_view key) {
    ChallengeTimerSavedData saved;
    if (!prefs.HasKey(key) || !LoadRecord(prefs, key, saved) || saved._eventState == Undefined) return {};
    return EventPeriod{ReadLocalMoment(clock, saved._startDateTime),
                       ReadLocalMoment(clock, saved._endDateTime),
                       saved._eventState,
                       saved._actualTimerLogic,
                       saved._wasActiveYet,
                       saved._isStateFixed};
}

void SavePeriod(PrefsManager& prefs, const Clock& clock, std::string_view key, const EventPeriod& period) {
    SaveRecord(prefs, key,
               ChallengeTimerSavedData{period.wasActiveYet, period.isFixed, period.logic,
                                       ParseForSaves(clock, clock.FromLocal(period.start)),
                                       ParseForSaves(clock, clock.FromLocal(period.end)), period.state});
}

PassedStates LoadPassedStates(PrefsManager& prefs, std::string_view key) {
    ChallengeEventTimerSerializableData saved;
    if (prefs.HasKey(key)) LoadRecord(prefs, key, saved);
    PassedStates states;
    for (const auto& [state, info] : saved._dictionary)
        if (info.IsRecalculated) states.insert(state);
    return states;
}

void SavePassedStates(PrefsManager& prefs, std::string_view key, const PassedStates& states) {
    ChallengeEventTimerSerializableData saved;
    for (const ChallengeEventState state : AllStatesPassed) saved._dictionary[state] = {states.contains(state)};
    SaveRecord(prefs, key, saved);
}
