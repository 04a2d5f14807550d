/*
 * Holds the waits between full-screen ads; the defaults last until SetValuesFromConfig replaces
 * all four. AdsEnabled isn't set from the remote values.
 */
#pragma once
#include "saves/MRemoteConfig.h"

// How long the game shows no full-screen ad, in seconds after ...
struct SDKConfig {
    int _skipAfterAppStart = 60;
    int _skipAfterAnyInterstitial = 120;
    int _skipAfterAnyRewarded = 50;
    int _skipAfterRewardSkip = 50;
    bool AdsEnabled = true;

    void SetValuesFromConfig(const MRemoteConfig& remoteConfig, bool moreAdsForGoogle) {
        _skipAfterAppStart = remoteConfig.GetIntValue("skip_after_app_start");
        // With moreAdsForGoogle the wait is 40 seconds, and the remote value isn't asked for.
        _skipAfterAnyInterstitial = moreAdsForGoogle ? 40 : remoteConfig.GetIntValue("skip_after_any_inter");
        _skipAfterAnyRewarded = remoteConfig.GetIntValue("skip_after_any_rewarded");
        _skipAfterRewardSkip = remoteConfig.GetIntValue("skip_after_reward_skip");
    }
};
