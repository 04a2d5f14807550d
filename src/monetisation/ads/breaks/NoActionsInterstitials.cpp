#include "monetisation/ads/breaks/NoActionsInterstitials.h"

#include "config/remote/MRemoteConfig.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "view/input/Fingers.h"

namespace RemoteKeys {
static const RemoteKey<double> NoActionsTime{"no_actions_time"};
static const RemoteKey<bool> UseNoActionsInterstitials{"use_no_actions_interstitials"};
} // namespace RemoteKeys

static const ServiceKind<NoActionsInterstitials> noActionsInterstitialsKind;

void NoActionsInterstitials::Wake() {
    if (!_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseNoActionsInterstitials)) return SetEnabled(false);
    _noActionRequiredTime = static_cast<float>(_needs->mRemoteConfig.GetDoubleValue(RemoteKeys::NoActionsTime));
}

void NoActionsInterstitials::SwitchIsStopped(bool isStopped) {
    _isStopped = isStopped;
    _noActionTime = 0;
}

void NoActionsInterstitials::Update() {
    if (_isStopped) return;
    _noActionTime = _needs->fingers.Count() == 0 ? _noActionTime + _needs->clock.DeltaTime() : 0;
    if (_noActionTime < _noActionRequiredTime) return;
    _noActionTime = 0;
    _needs->mInterstitials.ShowInterstitialWithDelay("no_actions_interstitial", 0);
}
