#include "ui/queue/LockableButton.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<LockableButton> lockableButtonKind;

void LockableButton::Construct(QueuedEventsController& queue) {
    _lockableEntityMediator.emplace(
        queue, [this] { Lock(); }, [this] { Unlock(); });
    if (queue.IsCurrentEventGlobal()) Lock();
}

void LockableButton::Lock() { Owner().Find<Button>()->SetInteractable(false); }
void LockableButton::Unlock() { Owner().Find<Button>()->SetInteractable(true); }
Signal<>& LockableButton::OnClick() const { return Owner().Find<Button>()->Clicked; }
