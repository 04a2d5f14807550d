/*
 * Notes where a piece of the sword belongs and puts it back there, and switches the spot between
 * its dirty and its clean look.
 */
#include "park/swords/SwordStationInfo.h"

#include <utility>

#include "engine/content/ContentKind.h"
#include "park/selfservice/LimitedUsesStationInfo.h"

static const ContentKind<SwordStationInfo> swordStationInfoKind;

// The thing must have a parent, as position and rotation are noted relative to it.
SwordStationInfo::Place SwordStationInfo::Place::Of(const Object& thing) {
    return {.parent = *thing.Parent(), .position = thing.LocalPosition(), .rotation = thing.LocalRotation()};
}

void SwordStationInfo::Place::PutBack(Object& thing) const {
    // The parent comes first, since the values set next are local to it.
    thing.SetParent(*parent, false);
    thing.SetLocalPosition(position);
    thing.SetLocalRotation(rotation);
    // Place does not hold a scale: whatever is put back gets 1.
    thing.SetLocalScale(Vec3(1));
}

void SwordStationInfo::Construct() {
    LimitedUsesStationInfo = Owner().Find<::LimitedUsesStationInfo>();
    StationInfo = Owner().Find<::StationInfo>();
}

void SwordStationInfo::EnableDirtyView() const {
    if (_dirtyView) _dirtyView->SetActive(true);
}

void SwordStationInfo::EnableCleanView() {
    if (_dirtyView) _dirtyView->SetActive(false);
    // The exchange empties HandlePlace, so the handle is put back once for each break, and a
    // further call leaves it alone.
    if (const auto place = std::exchange(HandlePlace, {})) place->PutBack(*SwordHandle);
}
