#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class CandyShopQuestView;
class CandyShopQuestZoom;
class CandyShopQuests;
class Label;

// The next quest of the candy event on the main screen of its park.
class CandyShopOnScreenQuestView : public Component {
public:
    CandyShopQuestView* _questView = nullptr;
    Label* _rewardAmount = nullptr; // "3/24"

    void Wake() override;
    void OnDestroy() override { _lifetime.Clear(); }

private:
    void UpdateQuestView() const;
    void ZoomToQuest() const;

    friend Container;
    struct Needs {
        CandyShopQuests& candyShopQuests;
        const CandyShopQuestZoom& candyShopQuestZoom;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CandyShopOnScreenQuestView, (), (_questView, _rewardAmount))
