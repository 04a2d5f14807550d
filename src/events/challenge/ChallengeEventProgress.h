#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Reactive.h"
#include "events/rivals/ILeaderboardProgress.h"
#include "progression/quests/MQuest.h"

class Clock;

struct ChallengeEventProgressData {
    bool WasChallengeRewardGot = false;
    std::string AllQuestCompletionDate, StartDate;
    bool HasCompletedYet = false, HasLeaderboardBeenVisitedAfterCompletion = false;
};
BOOST_DESCRIBE_STRUCT(ChallengeEventProgressData, (),
                      (WasChallengeRewardGot, AllQuestCompletionDate, StartDate, HasCompletedYet,
                       HasLeaderboardBeenVisitedAfterCompletion))

// How far the player is in the challenge that takes place. Without one there is nothing to take, and no record.
class ChallengeEventProgress : public ILeaderboardProgress {
public:
    ChallengeEventProgress(PrefsManager& prefs, const Clock& clock) : _prefs(prefs), _clock(clock) {}

    void Enable(const QuestList& quests, bool hasJustBegun);
    void Disable();
    bool HasRecord() const; // one takes place, or did when the player left
    bool IsEnabled() const { return _quests != nullptr; }
    void Refresh(); // a quest is done, or was paid
    void MarkChallengeRewardAsGot();
    void EnableLeaderBoardMarker(); // the player is asked to look at the ranking
    void DisableLeaderBoardMarker();

    const Reactive<int>& AmountOfGotReward() const { return _amountOfGotReward; }       // quests that were paid
    const Reactive<int>& AmountOfNonGotReward() const { return _amountOfNonGotReward; } // done, and not paid yet
    const Reactive<bool>& IsChallengeRewardAvailable() const { return _isChallengeRewardAvailable; }
    const Reactive<bool>& IsChallengeCompleted() const { return _isChallengeCompleted; } // nothing is left to take
    const Reactive<bool>& ShowLeaderBoardMarker() const { return _showLeaderBoardMarker; }
    const Reactive<bool>& NotificatorStatus() const { return _notificatorStatus; } // there is something to do

    double GetPassingTime() const override;
    double GetElapsedTime() const override;
    float GetPassingPercent() const override;

private:
    void Save() const;

    PrefsManager& _prefs;
    const Clock& _clock;
    const QuestList* _quests = nullptr; // none: it doesn't take place
    ChallengeEventProgressData _data;
    Reactive<int> _amountOfGotReward, _amountOfNonGotReward;
    Reactive<bool> _isChallengeRewardAvailable, _isChallengeCompleted, _showLeaderBoardMarker, _notificatorStatus;
};
