/*
 * Works out what the player can still take in the challenge, from its quests and a small stored
 * record. Enable connects the quests and loads or begins the record, and Disable drops both. In
 * between, a change to a quest has to be followed by Refresh, which recounts everything and sets
 * the reactive values. What the quests can't tell, such as whether the final reward was taken, is
 * kept in the record.
 */
#include "events/challenge/ChallengeEventProgress.h"

#include <algorithm>

#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/time/SavedTimes.h"

static const PrefKey<std::string> ChallengeProgressKey{"challenge_progress_key"};

void ChallengeEventProgress::Enable(const QuestList& quests, bool hasJustBegun) {
    _quests = &quests;
    _data = {};
    // Only a new record gets the current time: one that loads keeps its start, so the elapsed time
    // goes on across restarts.
    if (!LoadRecord(_prefs, ChallengeProgressKey, _data)) _data.StartDate = ParseForSaves(_clock, _clock.Now());
    Save();
    // Set before Refresh, because the notificator status depends on it.
    _showLeaderBoardMarker.Set(hasJustBegun ||
                               (_data.WasChallengeRewardGot && !_data.HasLeaderboardBeenVisitedAfterCompletion));
    Refresh();
}

bool ChallengeEventProgress::HasRecord() const { return _prefs.HasKey(ChallengeProgressKey); }

void ChallengeEventProgress::Disable() {
    _prefs.DeleteKey(ChallengeProgressKey);
    _quests = nullptr;
    _data = {};
    _showLeaderBoardMarker.Set(false);
    Refresh();
}

void ChallengeEventProgress::Refresh() {
    const auto amount = _quests ? std::ssize(*_quests) : 0;
    const auto countOf = [this](auto holds) { return _quests ? std::ranges::count_if(*_quests, holds) : 0; };
    const auto got = countOf([](const auto& quest) { return quest->WasRewardGot(); });
    const auto waiting = countOf([](const auto& quest) { return quest->IsCompleted() && !quest->WasRewardGot(); });
    // The test for amount > 0 keeps 0 of 0 from passing as all paid, which matters after Disable,
    // when there are no quests.
    const bool areAllGot = amount > 0 && got == amount;
    // Stamped only the first time, so later refreshes don't lengthen the passing time.
    if (areAllGot && !_data.HasCompletedYet) {
        _data.HasCompletedYet = true;
        _data.AllQuestCompletionDate = ParseForSaves(_clock, _clock.Now());
        Save();
    }
    _amountOfGotReward.Set(static_cast<int>(got));
    _amountOfNonGotReward.Set(static_cast<int>(waiting));
    _isChallengeRewardAvailable.Set(areAllGot && !_data.WasChallengeRewardGot);
    _isChallengeCompleted.Set(areAllGot && _data.WasChallengeRewardGot);
    _notificatorStatus.Set(_isChallengeRewardAvailable.Get() || waiting > 0 || _showLeaderBoardMarker.Get());
}

void ChallengeEventProgress::MarkChallengeRewardAsGot() {
    _data.WasChallengeRewardGot = true;
    Save();
    Refresh();
}

void ChallengeEventProgress::EnableLeaderBoardMarker() {
    if (!_quests) return; // the event ended meanwhile
    _showLeaderBoardMarker.Set(true);
    Refresh();
}

void ChallengeEventProgress::DisableLeaderBoardMarker() {
    if (!_showLeaderBoardMarker.Get()) return;
    _showLeaderBoardMarker.Set(false);
    // A visit before the final reward was taken isn't recorded, so the marker can still return
    // after that.
    if (_data.WasChallengeRewardGot) {
        _data.HasLeaderboardBeenVisitedAfterCompletion = true;
        Save();
    }
    Refresh();
}

void ChallengeEventProgress::Save() const { SaveRecord(_prefs, ChallengeProgressKey, _data); }

static double SecondsBetween(Instant from, Instant to) { return std::chrono::duration<double>(to - from).count(); }

// In seconds, from the start until the last quest was paid, not merely done; 0 until then.
double ChallengeEventProgress::GetPassingTime() const {
    if (!_data.HasCompletedYet) return 0;
    return SecondsBetween(ParseToTime(_clock, _data.StartDate), ParseToTime(_clock, _data.AllQuestCompletionDate));
}

double ChallengeEventProgress::GetElapsedTime() const {
    return SecondsBetween(ParseToTime(_clock, _data.StartDate), _clock.Now());
}

// The mean share of all quests: with 1, 0.5 and 0 it is 1.5 / 3 * 100 = 50.
float ChallengeEventProgress::GetPassingPercent() const {
    if (!_quests || _quests->empty()) return 0;
    float all = 0;
    for (const auto& quest : *_quests) all += quest->Progress().Share();
    return all / static_cast<float>(_quests->size()) * 100;
}
