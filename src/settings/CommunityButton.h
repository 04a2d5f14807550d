#pragma once
#include <memory>

#include "engine/content/Read.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Object.h"
#include "rewards/Reward.h"

class Application;
class GameConfig;
class GemPromise;
class PrefsManager;
class Texts;

enum class CommunityType { Reddit = 0, TikTok = 1 };
BOOST_DESCRIBE_ENUM(CommunityType, Reddit, TikTok)

// Leads to the community, where players meet. The first visit that the device can make pays.
class CommunityButton : public Component {
public:
    CommunityType _communityType = CommunityType::Reddit;
    Ref<Object> _gemReward; // tells what the visit pays
    std::unique_ptr<Reward> _visitReward;

    void Wake() override;

private:
    void VisitCommunity();
    std::string VisitedKey() const;

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
        const GemPromise& gemPromise;
        const Application& application;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CommunityButton, (), (_communityType, _gemReward, _visitReward))
