#pragma once
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class AdEvents;
class AdsConfig;
class GameStats;
class IAdService;
class MAds;
class MRemoteConfig;
class MoreAdsForGoogle;
class SafeAreaHelper;
class Scenes;
struct LevelStats;

// The banner ad at the edge of the screen: comes some time after the start, makes the interface move out of its way,
// and goes for good once no-ads is bought.
class MBanner {
public:
    void Construct();
    static constexpr auto Inject = &MBanner::Construct;

    void SwitchPlacing(); // to the other edge, for developers

private:
    Task<> ShowLater();
    void ShowBanner();
    void Place();
    void HideBanner();
    void OnLoaded(float height);
    bool IsWanted() const;

    friend Container;
    struct Needs {
        MAds& mAds;
        IAdService& iAdService;
        const AdsConfig& adsConfig;
        const MoreAdsForGoogle& moreAdsForGoogle;
        MRemoteConfig& mRemoteConfig;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        SafeAreaHelper& safeAreaHelper;
        AdEvents& adEvents;
        Scenes& scenes;
    };
    Given<Needs> _needs;
    bool _isShown = false, _wasSeen = false; // wanted now; seen since the start
    Subscriptions _lifetime;
};
