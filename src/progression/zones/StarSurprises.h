#pragma once
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Container.h"
#include "ui/queue/IQueuedEvent.h"

class DialogueBubbleController;
class MGame;
class QueuedEventsController;
class QuietMoment;
class Scene;
class StarSight;
class Texts;
class Tweens;
class ZoneOpening;

// Some stars bring a sight by themselves, between two star levels: the player is flown there, and greeted.
class StarSurprises : public IQueuedEventsHolder {
public:
    void Construct(const MGame& game);
    static constexpr auto Inject = &StarSurprises::Construct;

private:
    class Surprise;

    void Follow();
    void Await(StarSight& sight);
    Task<> Offer(StarSight* sight); // once the player looks at the park
    void Show(StarSight& sight, const std::function<void()>& onSeen);
    Task<> Greet(const StarSight* sight);

    friend Container;
    struct Needs {
        const MGame& mGame;
        QueuedEventsController& queuedEventsController;
        const QuietMoment& quietMoment;
        const ZoneOpening& zoneOpening;
        DialogueBubbleController& dialogueBubbleController;
        Texts& texts;
        Tweens& tweens;
        Scene& scene;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
