#pragma once
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "engine/scene/Ref.h"
#include "ui/queue/IQueuedEvent.h"

class AnnounceIcon;
class IAnnounceIconSource;
class MGame;
class QueuedEventsController;

// Lets the icons of the main screen follow the features that announce them.
class AnnounceIconController : public IQueuedEventsHolder {
public:
    void Construct(const MGame& game);
    static constexpr auto Inject = &AnnounceIconController::Construct;

    void Add(AnnounceIcon& icon); // before the park begins

private:
    class IconEvent;
    void OnAwake();
    void OnEnded(const IAnnounceIconSource& source, bool useEventSystem, AnnounceIcon& icon);

    friend Container;
    struct Needs {
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
    std::vector<Ref<AnnounceIcon>> _announceIcons;
    Subscriptions _lifetimeDisposable;
};
