/*
 * Sets how fast visitors walk, as a base speed from the remote config and a multiplier from the
 * level stat times the game speed. Registration sets both for the new visitor. A later change of
 * either factor recomputes the multiplier of all visitors, while the base speed is read again only
 * when a visitor registers.
 */
#include "park/visitors/SVisitorSpeed.h"

#include "config/remote/MRemoteConfig.h"
#include "core/stats/LevelStats.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/ContentKind.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"

namespace RemoteKeys {
static const RemoteKey<double> VisitorSpeed{"visitor_speed"};
} // namespace RemoteKeys

static const ContentKind<SVisitorSpeed> sVisitorSpeedKind;

Task<> SVisitorSpeed::OnSystemEnable() {
    // The value passed in is ignored, as it is just one of the two factors: 1.5 from the level and
    // 2 from the game must give 3.
    const auto updateAll = [this](float) {
        for (VisitorInfo* visitor : All<VisitorInfo>()) UpdateMultiplier(*visitor);
    };
    LifetimeDisposables.Add(_needs->levelStats.VisitorSpeedMultiplier.SubscribeChanges(updateAll));
    LifetimeDisposables.Add(_needs->mSpeed.SpeedMultiplier().SubscribeChanges(updateAll));
    co_return;
}

void SVisitorSpeed::OnInfoRegistered(VisitorInfo& visitor) {
    visitor.CharacterInfo->WalkableComponent->BaseSpeed.Set(
        static_cast<float>(_needs->mRemoteConfig.GetDoubleValue(RemoteKeys::VisitorSpeed)));
    UpdateMultiplier(visitor);
}

void SVisitorSpeed::UpdateMultiplier(VisitorInfo& visitor) const {
    visitor.CharacterInfo->WalkableComponent->SpeedMultiplier.Set(_needs->levelStats.VisitorSpeedMultiplier.Get() *
                                                                  _needs->mSpeed.SpeedMultiplier().Get());
}
