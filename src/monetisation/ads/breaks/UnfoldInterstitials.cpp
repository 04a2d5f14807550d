#include "monetisation/ads/breaks/UnfoldInterstitials.h"

#include <spdlog/spdlog.h>

#include "config/remote/MRemoteConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/world/Application.h"
#include "monetisation/ads/breaks/MInterstitials.h"

namespace RemoteKeys {
static const RemoteKey<bool> ShowUnfoldInter{"show_unfold_inter"};
} // namespace RemoteKeys

static const ContentKind<UnfoldInterstitials> unfoldInterstitialsKind;

void UnfoldInterstitials::Wake() {
    if (_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::ShowUnfoldInter))
        _lifetime.Add(_needs->application.Paused.Subscribe([this](bool isPaused) { OnPaused(isPaused); }));
}

void UnfoldInterstitials::OnPaused(bool isPaused) {
    if (isPaused) return void(_foldTime = _needs->clock.Now());
    const auto since = std::exchange(_foldTime, {});
    const bool isAdOnScreen = _needs->clock.TimeScale <= 0.1f; // which is why the game was out of sight
    if (!since || isAdOnScreen || _needs->clock.Now() - *since <= LongAway) return;
    spdlog::error("Show unfold inter");
    _needs->mInterstitials.ShowInterstitialWithDelay("unfold_inter", 0);
}
