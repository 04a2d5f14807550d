#include "monetisation/ads/LoadedAds.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Scenes.h"
#include "platform/ads/IAdService.h"

LoadedAds::LoadedAds(IFullScreenAds& ads, Scenes& scenes) : _ads(ads) {
    _lifetime.Add(ads.Loaded.Subscribe([this] { _retryAttempt = 0; }));
    _lifetime.Add(ads.LoadFailed.Subscribe([this, &scenes] {
        scenes.tasks.Start("load an ad again", scenes.life.Token(), LoadAfter(DelayAfter(++_retryAttempt)));
    }));
}

double LoadedAds::DelayAfter(int failures) { return std::exp2(std::min(6, failures)); }

Task<> LoadedAds::LoadAfter(double seconds) {
    co_await Seconds{seconds};
    _ads.Load();
}
