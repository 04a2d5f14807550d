#pragma once
#include <map>
#include <memory>

#include "engine/content/Read.h"
#include "engine/widgets/drawing/Icon.h"
#include "rewards/Reward.h"
#include "start/greetings/WelcomeMessageGenerator.h"

// What players read after an update, and the gift that comes with it. Lines and keywords are terms.
struct WelcomeMessageConfig {
    struct MessageWrapper {
        std::vector<WelcomeMessageGenerator::Line> Descriptions;
        std::unique_ptr<::Reward> Reward;
        IconName RewardIcon;
    };
    std::map<std::string, MessageWrapper> _messages; // by version: "2.28"
    MessageWrapper _defaultMessage;
};
BOOST_DESCRIBE_STRUCT(WelcomeMessageConfig::MessageWrapper, (), (Descriptions, Reward, RewardIcon))
BOOST_DESCRIBE_STRUCT(WelcomeMessageConfig, (), (_messages, _defaultMessage))
