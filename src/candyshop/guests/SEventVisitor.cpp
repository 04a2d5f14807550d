/*
 * Sends each guest to a counter with room; those who find none wait in _cachedVisitors until a
 * counter opens or a guest leaves one.
 */
#include "candyshop/guests/SEventVisitor.h"

#include "engine/content/ContentKind.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"

static const ContentKind<SEventVisitor> sEventVisitorKind;

void SEventVisitor::OnInfoRegistered(VisitorInfo& visitor) {
    visitor.CharacterInfo->WalkableComponent->Agent->SetEnabled(false); // how it moves is up to the counter it goes to
    StartTask("place at a counter", FindPlace(&visitor));
}

Task<> SEventVisitor::FindPlace(VisitorInfo* visitor) {
    co_await Frames{1};
    MoveVisitorToReception(*visitor);
}

void SEventVisitor::OnInfoRegistered(EventReceptionBuilding& reception) {
    WhileBothLast(reception, reception.VisitorLeft.Subscribe([this] { TryToMoveCachedVisitor(); }));
    // One try for each place: a counter with 3 places can take 3 waiting guests, and tries on an
    // empty queue do nothing.
    for (int place = 0; place < reception.MaxVisitorsAmount(); ++place) TryToMoveCachedVisitor(); // it has just opened
}

void SEventVisitor::MoveVisitorToReception(VisitorInfo& visitor) {
    EventReceptionBuilding* best = nullptr;
    // Priority decides first: a counter of priority 2 with 3 guests beats an empty one of priority
    // 1. On a full tie the one found first stays.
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
    // Taken out before the move, which puts the guest back into the queue if every counter is
    // full.
    _cachedVisitors.pop_front();
    MoveVisitorToReception(visitor);
}
