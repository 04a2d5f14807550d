#pragma once
#include <optional>

#include "engine/widgets/Button.h"
#include "ui/queue/LockableEntityMediator.h"

// Keeps the button beside it from being used while a global event plays.
class LockableButton : public Component {
public:
    void Construct(QueuedEventsController& queue);
    static constexpr auto Inject = &LockableButton::Construct;
    void OnDestroy() override { _lockableEntityMediator.reset(); }

    void Lock();
    void Unlock();
    void ForceUnlock() { Unlock(); } // until the next global event
    Signal<>& OnClick() const;

private:
    std::optional<LockableEntityMediator> _lockableEntityMediator;
};
BOOST_DESCRIBE_STRUCT(LockableButton, (), ())
