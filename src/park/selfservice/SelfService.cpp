/*
 * Finds the two infos of a spot and switches between its clean and dirty views, either of which
 * may be missing.
 */
#include "park/selfservice/SelfService.h"

#include "park/selfservice/LimitedUsesStationInfo.h"

void SelfService::BindTo(const Object& spot) {
    LimitedUsesStationInfo = spot.Find<::LimitedUsesStationInfo>();
    StationInfo = spot.Find<::StationInfo>();
}

void SelfService::ShowDirty(bool isDirty) const {
    if (_cleanView) _cleanView->SetActive(!isDirty);
    if (_dirtyView) _dirtyView->SetActive(isDirty);
}
