#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/scenes/MSceneLoader.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "engine/scene/Ref.h"
#include "monetisation/ads/LoadedAds.h"
#include "monetisation/ads/breaks/AdBreakGift.h"
#include "ui/queue/IQueuedEvent.h"

class AdBreakCanvas;
class AdEvents;
class AdsConfig;
class GameStats;
class IAdService;
class MAds;
class MRemoteConfig;
class MoreAdsForGoogle;
class PrefsManager;
class Scenes;
class WidgetTouches;
struct AdInformation;
struct LevelStats;

// Interstitials, ads between two things to do. Whoever thinks that the moment is good asks for one; here it is decided
// whether it shows, so that there are never too many, and none for who doesn't know yet what ads are good for.
class MInterstitials : public IQueuedEventsHolder {
public:
    Signal<> InterstitialViewed;

    void Construct();
    static constexpr auto Inject = &MInterstitials::Construct;

    // The callback runs once: when the ad is over, or at once when there is none.
    void ShowInterstitial(const std::string& place, AdBreakGift gift, std::function<void()> callback = {});
    // The gift is worth what the park earns now.
    void ShowInterstitialWithDelay(std::string place, float seconds, std::function<void()> callback = {});

    void RegisterAdBreak(AdBreakCanvas& overlay); // of the scene in front: ads show there from now on

private:
    AdBreakCanvas* Overlay() const; // none: no scene can show an ad
    class InterstitialEvent;
    Task<> LoadFirst();
    Task<> ShowAfter(std::string place, float seconds, AdBreakGift gift, std::function<void()> callback);
    bool IsWelcome() const;
    bool IsDue() const;
    int SecondsBetween() const;
    void Play();
    void ShowInterMethod();
    void OnHidden(const AdInformation& ad);
    void EndAd();
    void EndBreak();
    void SkipAd();
    void EndEvent();

    friend Container;
    struct Needs {
        MAds& mAds;
        IAdService& iAdService;
        const AdsConfig& adsConfig;
        const MoreAdsForGoogle& moreAdsForGoogle;
        const MRemoteConfig& mRemoteConfig;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        const PrefsManager& prefsManager;
        AdEvents& adEvents;
        Clock& clock;
        Scenes& scenes;
        MSceneLoader& mSceneLoader;
        WidgetTouches& widgetTouches;
    };
    Given<Needs> _needs;
    std::optional<LoadedAds> _loaded;
    std::vector<Ref<AdBreakCanvas>> _overlays; // of the living scenes, the one in front last
    std::string _interPlace;
    AdBreakGift _gift;
    std::function<void()> _interstitialCallback;
    std::function<void()> _onInterEventEnded; // of the one that plays
    MSceneLoader::Hold _hold;                 // until its gift is given
    std::optional<Instant> _lastInterstitialShowTime;
    Subscriptions _lifetime;
};
