#include "candyshop/guests/SEventVisitor.h"

#include "config/remote/MRemoteConfig.h"
#include "core/stats/LevelStats.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/ContentKind.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"

static const ContentKind<SEventVisitor> sEventVisitorKind;

Task<> SEventVisitor::OnSystemEnable() {
    const auto updateAll = [this](float) {
        for (VisitorInfo* visitor : All<VisitorInfo>()) UpdateMultiplier(*visitor);
    };
    LifetimeDisposables.Add(_needs->levelStats.VisitorSpeedMultiplier.SubscribeChanges(updateAll));
    LifetimeDisposables.Add(_needs->mSpeed.SpeedMultiplier().SubscribeChanges(updateAll));
    co_return;
}

void SEventVisitor::UpdateMultiplier(VisitorInfo& visitor) const {
    visitor.CharacterInfo->WalkableComponent->SpeedMultiplier.Set(_needs->levelStats.VisitorSpeedMultiplier.Get() *
                                                                  _needs->mSpeed.SpeedMultiplier().Get());
}

void SEventVisitor::OnInfoRegistered(VisitorInfo& visitor) {
    WalkableInfo& walkable = *visitor.CharacterInfo->WalkableComponent;
    walkable.BaseSpeed.Set(static_cast<float>(_needs->mRemoteConfig.GetDoubleValue("visitor_speed")));
    UpdateMultiplier(visitor);
    walkable.Agent->SetEnabled(false); // how it moves is up to the counter it goes to
    StartTask("place at a counter", FindPlace(&visitor));
}

Task<> SEventVisitor::FindPlace(VisitorInfo* visitor) {
    co_await Frames{1};
    MoveVisitorToReception(*visitor);
}

void SEventVisitor::OnInfoRegistered(EventReceptionBuilding& reception) {
    WhileBothLast(reception, reception.VisitorLeft.Subscribe([this] { TryToMoveCachedVisitor(); }));
    for (int place = 0; place < reception.MaxVisitorsAmount(); ++place) TryToMoveCachedVisitor(); // it has just opened
}

void SEventVisitor::MoveVisitorToReception(VisitorInfo& visitor) {
    EventReceptionBuilding* best = nullptr;
    const auto isBetter = [](const EventReceptionBuilding& a, const EventReceptionBuilding& b) {
        if (a.Priority() != b.Priority()) return a.Priority() > b.Priority();
        return a.VisitorsAmount() < b.VisitorsAmount();
    };
    for (EventReceptionBuilding* reception : All<EventReceptionBuilding>())
        if (reception->VisitorsAmount() < reception->MaxVisitorsAmount() && (!best || isBetter(*reception, *best)))
            best = reception;
    best ? best->MoveVisitorIn(visitor) : _cachedVisitors.push_back(&visitor);
}

void SEventVisitor::TryToMoveCachedVisitor() {
    if (_cachedVisitors.empty()) return;
    VisitorInfo& visitor = *_cachedVisitors.front();
    _cachedVisitors.pop_front();
    MoveVisitorToReception(visitor);
}
