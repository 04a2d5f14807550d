#pragma once
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"

class IFullScreenAds;
class Scenes;

// Keeps an ad of one kind loaded: a retry follows what fails to load, later each time.
class LoadedAds {
public:
    LoadedAds(IFullScreenAds& ads, Scenes& scenes);

    static double DelayAfter(int failures); // seconds, of so many in a row

private:
    Task<> LoadAfter(double seconds);

    IFullScreenAds& _ads;
    int _retryAttempt = 0;
    Subscriptions _lifetime;
};
