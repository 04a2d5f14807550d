/*
 * Runs the flashlight of a photo zone while a visitor is served. The start of serving launches a
 * looping routine and sets the visitor's pose; the end cancels it. Flashing holds the token and
 * also tells whether a loop is running.
 */
#include "park/photozone/SPhotozoneStation.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/characters/CharacterInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<PhotozoneStationInfo> photozoneStationInfoKind;
static const ContentKind<SPhotozoneStation> sPhotozoneStationKind;

// The leading colons name the type, since the member of the same name hides it here.
void PhotozoneStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

void SPhotozoneStation::OnInfoRegistered(PhotozoneStationInfo& info) {
    info.LifetimeDisposables.Add(info.StationInfo->VisitorServingStarted.Subscribe([this, &info](VisitorInfo* visitor) {
        // One loop per zone: a further start before the end changes neither the flashing nor a
        // pose.
        if (info.Flashing) return;
        info.Flashing.emplace(WhileActive());
        In().routines.Start("flash", info.Flashing->Token(), Flash(&info));
        visitor->CharacterInfo->Animator->SetPhotozone(info.Type);
    }));
    info.LifetimeDisposables.Add(info.StationInfo->VisitorServed.Subscribe([&info](VisitorInfo*) {
        if (info.Flashing) info.Flashing->Cancel();
        info.Flashing.reset();
    }));
}

Task<> SPhotozoneStation::Flash(PhotozoneStationInfo* info) {
    static constexpr double FlashlightDelay = 1, Variation = 0.15; // seconds
    // Never returns by itself; cancelling the token ends it.
    while (true) {
        if (info->Flashlight) info->Flashlight->Play();
        // A random value of 0 waits 0.85 s, 0.5 waits 1 s, and 1 waits 1.15 s.
        co_await Seconds{FlashlightDelay + Variation * (2 * _needs->random.Value("Flashlight") - 1)};
    }
}
