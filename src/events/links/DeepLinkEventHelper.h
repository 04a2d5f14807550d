#pragma once
#include <boost/describe.hpp>
#include <initializer_list>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "ui/queue/IQueuedEvent.h"

class ActiveAnnouncePopup;
class DeeplinkWrapper;
class GameStartEventController;
class MChallengeEvent;
class MGame;
class MGameEvent;
class MHybridEvent;
class MSceneLoader;
class MUI;
class QueuedEventsController;
class Window;
enum class DeeplinkPage;

// A deep link names a live event: its announcement comes up and leads there, or tells how to get in. Until that has
// opened the page stays with the wrapper: a second tap on the link changes nothing, and the next scene finds it. Only a
// link that leads out of something else in the park is forgotten there, and has to be followed again.
class DeepLinkEventHelper : public Component, public IQueuedEventsHolder {
public:
    static constexpr double LaunchingDelay = 0.5; // seconds from when it has the screen

    void Construct(MGame& mGame);
    static constexpr auto Inject = &DeepLinkEventHelper::Construct;

private:
    struct Announced {
        DeeplinkPage page{};
        const MGameEvent* event = nullptr;
        ActiveAnnouncePopup* popup = nullptr;
    };
    class ShowWindowEvent;

    void Initialize();
    void ProcessRuntimeLink(DeeplinkPage page);
    Task<> ProcessLater(DeeplinkPage page); // on arrival, or once an ad has paid
    bool IsPlayerOnTheWay() const;          // to another scene
    bool IsAnotherOnItsWay() const;         // the window of an earlier link
    void Launch(DeeplinkPage page);
    void LaunchChallengeEvent();
    void LaunchIceCreamEvent();
    void Launch(const Announced& announced, std::initializer_list<const Window*> otherWindows); // of the same event

    friend Container;
    struct Needs {
        DeeplinkWrapper& deeplinkWrapper;
        const MChallengeEvent& mChallengeEvent;
        const MHybridEvent& mHybridEvent;
        const MUI& mUI;
        QueuedEventsController& queuedEventsController;
        GameStartEventController& gameStartEventController;
        MSceneLoader& mSceneLoader;
    };
    Given<Needs> _needs;
    Subscriptions _lifetimeDisposables;
};
BOOST_DESCRIBE_STRUCT(DeepLinkEventHelper, (), ())
