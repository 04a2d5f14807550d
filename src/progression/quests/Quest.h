#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <string>

#include "engine/reactive/Reactive.h"
#include "engine/reactive/Subscription.h"
#include "rewards/Reward.h"

class Container;
class ContentCheck;
class QuestDescriptionProvider;
class Texts;

// How far a quest is, as it is saved.
struct SerializedQuestData {
    double RequiredAmount = 0, GainedAmount = 0;
    double StartAmount = 0; // always 0
    float ElapsedTime = 0;  // likewise
    bool WasRewardGot = false;

    float Share() const;      // of the way, from 0 to 1
    std::string Text() const; // "3/10"
};
BOOST_DESCRIBE_STRUCT(SerializedQuestData, (), (RequiredAmount, GainedAmount, StartAmount, ElapsedTime, WasRewardGot))

// Where its "Go" leads; most quests are done wherever the player is.
enum class QuestWay { None, Place, Upgrades, Outfits, Park }; // a place is an IZoomTarget

// A quest, or mission: what the player is asked to do, and what they get for it. It counts while it is started, up to
// its completion; what happens meanwhile without it never counts. Each kind of quest is a class in kinds/.
class Quest {
public:
    std::string _prefsKey;         // of its saved record: unique, and never changed once players have it
    std::string _oldFormatPrefKey; // where an older version kept the record; mostly none
    std::unique_ptr<::Reward> _reward;

    Signal<Quest*> Updated;   // its progress changed
    Signal<Quest*> Completed; // after that; it counts no longer
    Signal<Quest*> RewardGot;

    virtual ~Quest() = default;
    void CheckSettings(const ContentCheck&) const;

    virtual std::string Name() const = 0; // of its kind: "AddEmployeeQuest"
    std::string AnalyticsName() const;    // "add_employee_quest"
    virtual double RequiredAmount() const = 0;
    const SerializedQuestData& Progress() const { return _progress; }
    bool IsCompleted() const { return _progress.GainedAmount >= _progress.RequiredAmount; }
    bool WasRewardGot() const { return _progress.WasRewardGot; }
    bool IsStarted() const { return _isStarted; }
    const ::Reward& Reward() const { return *_reward; }

    // What the player reads and sees; in the language of the moment, the icon as an Image shows it.
    std::string Description() const;
    virtual std::string Icon() const;
    virtual QuestWay Way() const { return QuestWay::None; }
    virtual bool StartsWhenVisible() const { return false; } // it counts only from when the player can see it

    // For who runs it.
    void Construct(Container& park, const QuestDescriptionProvider& descriptions);
    virtual bool IsForThisPark() const { return true; }  // what it is about is there
    virtual bool IsForAllParks() const { return false; } // what was gained once can't be gained again in the next one
    virtual std::string PassedKey() const { return {}; } // of a number that it saves beside its progress; mostly none
    void Init(const SerializedQuestData& saved);         // an empty record: it begins anew
    void StartQuest();
    void StopQuest();
    void GetReward(); // marks it as taken
    // For a quest that counts from the park's first minute: an update may have brought it later.
    void CatchUp();
    // Credits what can't be gained any more in this park, so that the quest can always be done.
    void CheckForImpossibility();
    void FakeComplete(); // for developers: as if the player had done it

protected:
    void IncreaseProgress(double by = 1) { SetProgress(_progress.GainedAmount + by); }
    void SetProgress(double gained);
    void Follow(Subscription signal) { _lifetime.Add(std::move(signal)); } // until it stops

    // Counts by how much the value rises (falls) from now on. The other way never counts back.
    template <class T>
    void CountRises(const Reactive<T>& value) {
        CountChanges(value, 1);
    }
    template <class T>
    void CountFalls(const Reactive<T>& value) {
        CountChanges(value, -1);
    }

    virtual void SubscribeToEvents() = 0;
    virtual void OnConstruct() {}
    virtual double GainedSoFar() const { return 0; } // in this park, as far as it shows
    virtual double LeftToGain() const;               // in this park, at most
    virtual std::string DescribeBy(const std::string& term, Texts& texts) const;
    const QuestDescriptionProvider& Descriptions() const { return *_descriptionProvider; }

private:
    virtual void Inject(Container& park) = 0;
    template <class T>
    void CountChanges(const Reactive<T>& value, int direction) {
        Follow(value.SubscribeChanges([this, direction, last = value.Get()](const T& now) mutable {
            const auto change = static_cast<double>(now - std::exchange(last, now)) * direction;
            if (change > 0) IncreaseProgress(change);
        }));
    }

    SerializedQuestData _progress;
    const QuestDescriptionProvider* _descriptionProvider = nullptr;
    bool _isStarted = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(Quest, (), (_prefsKey, _oldFormatPrefKey, _reward))
