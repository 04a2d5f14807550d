#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class CandyShopEvents;
class CandyShopQuestBase;
class CandyShopQuests;
class LevelConfig;
struct LevelStats;

// Sees in the candy park when its quests are done.
class CandyShopQuestTracker : public Component {
public:
    double _unpaidDelay = 1; // seconds of a visit until what the last one still owed is announced

    void Wake() override;
    void OnDestroy() override { _lifetime.Clear(); }

private:
    void TrackQuests();
    void CheckQuests() const;
    bool IsDone(const CandyShopQuestBase& quest) const;
    Task<> AnnounceUnpaid(std::vector<const CandyShopQuestBase*> unpaid) const;

    friend Container;
    struct Needs {
        CandyShopQuests& candyShopQuests;
        const LevelConfig& levelConfig;
        const LevelStats& levelStats;
        CandyShopEvents& candyShopEvents;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CandyShopQuestTracker, (), (_unpaidDelay))
