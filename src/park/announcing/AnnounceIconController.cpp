#include "park/announcing/AnnounceIconController.h"

#include <variant>

#include "engine/content/Services.h"
#include "park/announcing/AnnounceIcon.h"
#include "park/announcing/IAnnounceIconSource.h"
#include "park/levels/MGame.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<AnnounceIconController> announceIconControllerKind;

class AnnounceIconController::IconEvent : public QueuedEvent<AnnounceIconController, std::monostate> {
public:
    IconEvent(AnnounceIconController& holder, QueuedEventType type, AnnounceIcon& icon)
        : QueuedEvent(&holder, {}, type), _icon(icon) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        if (!_icon) return InvokeEnded();
        _lifetimeDisposables.Add(_icon->Ended.SubscribeOnce([this] { InvokeEnded(); }));
        _lifetimeDisposables.Add(_icon->GivenUp.SubscribeOnce([this] { InvokeEnded(); }));
        _icon->Animate();
    }

private:
    Ref<AnnounceIcon> _icon;
};

void AnnounceIconController::Construct(const MGame& game) {
    _lifetimeDisposable.Add(game.BeforeGameLoading.SubscribeOnce([this] { OnAwake(); }));
}

void AnnounceIconController::Add(AnnounceIcon& icon) { _announceIcons.emplace_back(icon); }

void AnnounceIconController::OnAwake() {
    for (const Ref<AnnounceIcon>& ref : _announceIcons) {
        AnnounceIcon& icon = *ref;
        IAnnounceIconSource* source = icon.GetSource();
        if (!source) continue;
        _lifetimeDisposable.Add(source->OnFirstAnnounceEnded.Subscribe(
            [this, source, &icon](bool useEventSystem) { OnEnded(*source, useEventSystem, icon); }));
        _lifetimeDisposable.Add(source->OnFirstAnnounceStarted.Subscribe([&icon] { icon.SetStartParams(); }));
    }
}

void AnnounceIconController::OnEnded(const IAnnounceIconSource& source, bool useEventSystem, AnnounceIcon& icon) {
    if (!useEventSystem) return icon.Animate();
    if (const auto* queued = dynamic_cast<const IQueuedIconSource*>(&source))
        _needs->queuedEventsController.AddEvent(std::make_shared<IconEvent>(*this, queued->IconFliesAs(), icon));
}
