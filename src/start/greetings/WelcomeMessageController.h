/*
 * Declares the greeting that tells what is new in a version. The base class gives it its place
 * among the other greetings; the messages come from a config read in Construct, which has to
 * happen before Show can look one up.
 */
#pragma once
#include "start/greetings/GameStartEvent.h"
#include "start/greetings/WelcomeMessageConfig.h"

class Application;
class GemPromise;
class MUI;
class PrefsManager;
class QueuedEventsController;
class Texts;

// Release notes: tells once after an update what is new.
class WelcomeMessageController : public GameStartEvent {
public:
    using Super = GameStartEvent;

    void Construct(Templates& templates);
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

    friend Container;
    struct Needs {
        MUI& mUI;
        QueuedEventsController& queuedEventsController;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
        const GemPromise& gemPromise;
        Texts& texts;
        const Application& application;
    };
    Given<Needs> _needs;
    // Message() returns references into this, so it must not be replaced while one of them is in
    // use.
    WelcomeMessageConfig _config;
    // Belongs to one showing; Show clears it before it subscribes anew.
    Subscriptions _shown;
};
BOOST_DESCRIBE_STRUCT(WelcomeMessageController, (), ())
