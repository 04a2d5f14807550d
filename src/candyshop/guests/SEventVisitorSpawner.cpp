/*
 * Starts Begin once, when the first building registers; the exchanged flag keeps later buildings
 * from starting it again.
 */
#include "candyshop/guests/SEventVisitorSpawner.h"

#include "engine/content/ContentKind.h"

static const ContentKind<SEventVisitorSpawner> sEventVisitorSpawnerKind;

void SEventVisitorSpawner::OnInfoRegistered(BuildingInfo&) {
    if (!std::exchange(_hasBegun, true)) StartTask("guests of the bay", Begin());
}

Task<> SEventVisitorSpawner::Begin() {
    co_await Frames{1};
    FollowVisitorAmount();
}
