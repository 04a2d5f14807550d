#pragma once
#include "start/greetings/GameStartEvent.h"
#include "start/greetings/WelcomeMessageConfig.h"

class Application;
class MUI;
class PrefsManager;
class QueuedEventsController;
class Texts;
class WelcomeMessagePopup;

// Tells once after an update what is new.
class WelcomeMessageController : public GameStartEvent {
public:
    using Super = GameStartEvent;

    void Construct(MUI& ui, QueuedEventsController& queuedEventsController, PrefsManager& prefs, RewardEvents& rewards,
                   Templates& templates, Texts& texts, const Application& application);
    static constexpr auto Inject = &WelcomeMessageController::Construct;

    std::vector<GameStartEventType> SkipIfShown() const override { return {}; }
    GameStartEventType EventType() const override { return GameStartEventType::WelcomeMessage; }
    void Initialize() override;
    void Show() override;

private:
    void OnRewardCollected(const Object& icon);
    float GetVersion() const;
    const WelcomeMessageConfig::MessageWrapper& Message() const;
    std::string Description() const;

    MUI* _ui = nullptr;
    QueuedEventsController* _queuedEventsController = nullptr;
    PrefsManager* _prefs = nullptr;
    RewardEvents* _rewards = nullptr;
    Texts* _texts = nullptr;
    const Application* _application = nullptr;
    WelcomeMessageConfig _config;
    Subscriptions _shown;
};
BOOST_DESCRIBE_STRUCT(WelcomeMessageController, (), ())
