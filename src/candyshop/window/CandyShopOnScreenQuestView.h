/*
 * Declares a component that lives on two groups of subscriptions: one made in Wake and kept until
 * it is destroyed, the other renewed with each quest it shows.
 */
#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class CandyShopQuestBase;
class CandyShopQuestView;
class CandyShopQuestZoom;
class CandyShopQuests;
class Label;
class LevelConfig;
struct LevelStats;

// The next quest of the candy event on the main screen of its park.
class CandyShopOnScreenQuestView : public Component {
public:
    CandyShopQuestView* _questView = nullptr;
    Label* _rewardAmount = nullptr; // quests done, of all: "3/24"
    Label* _progress = nullptr;     // of this one: "14/50"

    void Wake() override;
    // The callbacks in both groups hold a bare this, so they have to end with the component.
    void OnDestroy() override {
        _lifetime.Clear();
        _shown.Clear();
    }

private:
    void UpdateQuestView();
    void ShowProgress(const CandyShopQuestBase& quest) const;
    void OnTapped() const;

    friend Container;
    struct Needs {
        CandyShopQuests& candyShopQuests;
        const CandyShopQuestZoom& candyShopQuestZoom;
        const LevelConfig& levelConfig;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
    // _shown follows the station levels of the quest on view alone.
    Subscriptions _lifetime, _shown;
};
BOOST_DESCRIBE_STRUCT(CandyShopOnScreenQuestView, (), (_questView, _rewardAmount, _progress))
