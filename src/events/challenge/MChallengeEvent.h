#pragma once
#include <optional>

#include "events/announcing/LeftRewards.h"
#include "events/challenge/ChallengeEventProgress.h"
#include "events/periods/MGameEvent.h"
#include "events/rivals/MFakeLeaderBoard.h"
#include "rewards/boxes/ChestReward.h"
#include "saves/cloud/ApprovedKeys.h"

class GemPromise;
class LiveEvents;
class MRemoteConfig;
class MUI;
class Templates;
struct RewardEvents;

// The remote value "challenge_event_config".
struct ChallengeEventConfig : GameEventConfig {
    int _chestAmount = 1;
    LootBoxType _chestType = LootBoxType::big;
    std::string Fault() const {
        const bool isBoxOfParks = _chestType != LootBoxType::meta_0;
        return _chestAmount > 0 && isBoxOfParks ? GameEventConfig::Fault() : "there is no box to win";
    }
};
BOOST_DESCRIBE_STRUCT(ChallengeEventConfig, (GameEventConfig), (_chestAmount, _chestType))

// The Splash Challenge: for some days the park has quests of its own, a box for who does them all, and rivals to race.
class MChallengeEvent : public MGameEvent, public IMakesKeys {
public:
    using Super = MGameEvent;

    struct Result {
        int done = 0, all = 0; // quests
        int place = 0;         // in the ranking; 0: the player wasn't there
        LeftRewards left;
        BOOST_DESCRIBE_CLASS(Result, (), (done, all, place, left), (), ())
    };

    Reactive<bool> IsLookedAt; // in its window: it doesn't end then
    Reactive<bool> IsAwake;    // the player has the stars for it: from now on its clock runs

    void Construct(const MRemoteConfig& remotes, const MUI& ui);
    static constexpr auto Inject = &MChallengeEvent::Construct;
    ConcreteCalendarEventType Type() const override { return ConcreteCalendarEventType::Challenge; }
    void InvokeModulesAwake() override;
    void OnDestroy() override;
    void AddKeysTo(ApprovedKeys& keys) const override;

    const QuestList& CurrentQuests() const;
    std::vector<Quest*> QuestsByUrgency() const; // as its list shows them
    ChallengeEventProgress& Progress() { return *_progress; }
    MFakeLeaderBoard& Rivals() { return *_rivals; }
    const ChestReward& Chest() const { return _chest; } // for who does all
    int GetChallengeNumber() const;                     // of this one, for reports
    Result LastResult() const;                          // of the one that ended last

    // Both give what it pays, once. False when there is nothing to take.
    bool Claim(Quest& quest, const Object* from = nullptr);
    bool ClaimChest(std::function<void()> onOpened = {});

private:
    void OnStateChanged(ChallengeEventState state);
    void OnActivePassedOffline();
    void MakeQuests();
    void Begin(bool hasJustBegun);
    void Finish();
    void Pay(Quest& quest, const Object* from);
    Reward::Occasion ChestOccasion() const;
    void OnQuestCompleted(const Quest& quest);

    friend Container;
    struct Needs {
        LiveEvents& liveEvents;
        PrefsManager& prefsManager;
        const Clock& clock;
        RewardEvents& rewardEvents;
        Templates& templates;
        const GemPromise& gemPromise;
    };
    Given<Needs> _needs;
    std::optional<MQuest> _mQuest; // from when the player has the stars for it
    std::optional<ChallengeEventProgress> _progress;
    std::optional<MFakeLeaderBoard> _rivals;
    ChestReward _chest;
    ChallengeEventState _previousState = ChallengeEventState::Undefined;
};
BOOST_DESCRIBE_STRUCT(MChallengeEvent, (), ())
