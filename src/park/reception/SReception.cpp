#include "park/reception/SReception.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "park/characters/CharacterInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<ReceptionStationInfo> receptionStationInfoKind;
static const ContentKind<SReception> sReceptionKind;

void ReceptionStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

void SReception::OnInfoRegistered(ReceptionStationInfo& info) {
    info.LifetimeDisposables.Add(info.StationInfo->VisitorServed.Subscribe([&info](VisitorInfo* visitor) {
        if (info.Turnstile) info.Turnstile->Play("Open");
        visitor->CharacterInfo->MoveToNextStation.Raise(StationType::Reception);
    }));
}
