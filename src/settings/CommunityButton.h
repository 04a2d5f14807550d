#pragma once
#include <memory>

#include "engine/content/Read.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Object.h"
#include "rewards/Reward.h"

class Application;
class GameConfig;
class PrefsManager;

enum class CommunityType { Reddit = 0, TikTok = 1 };
BOOST_DESCRIBE_ENUM(CommunityType, Reddit, TikTok)

// Leads to where players meet. The first visit pays.
class CommunityButton : public Component {
public:
    CommunityType _communityType = CommunityType::Reddit;
    Ref<Object> _gemReward; // tells what the visit pays; also where that flies from
    std::unique_ptr<Reward> _visitReward;

    void Construct(const GameConfig& gameConfig, PrefsManager& prefs, RewardEvents& rewards,
                   const Application& application);
    static constexpr auto Inject = &CommunityButton::Construct;
    void Wake() override;

private:
    void VisitCommunity();
    std::string VisitedKey() const;

    const GameConfig* _gameConfig = nullptr;
    PrefsManager* _prefs = nullptr;
    RewardEvents* _rewards = nullptr;
    const Application* _application = nullptr;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CommunityButton, (), (_communityType, _gemReward, _visitReward))
