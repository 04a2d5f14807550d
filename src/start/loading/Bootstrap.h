#pragma once
#include <boost/describe.hpp>

#include "core/scenes/SceneIndices.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class AnalyticsStart;
class Application;
class AttributionReader;
class Clock;
class GameConfig;
class IConsentService;
class LoadingScreen;
class LoginChoice;
class MAds;
class MPrefabLoader;
class MRemoteConfig;
class OutsideServices;
class ParkSession;
class PrefsManager;
class ProgressEvents;
class RemoteConfigLoader;
class SceneList;
class UserProperties;

// Brings the game from nothing to a running park, behind the loading screen: consent, outside services, the level. Its
// waits have timeouts, whatever the services do.
class Bootstrap : public Component {
public:
    // In seconds:
    float _minWaitTime = 2;            // for the outside services to get ready
    float _maxServicesLoadingTime = 5; // at most
    float _maxAdsLoadingTime = 3;      // for an ad

    void Start() override;

private:
    Task<> Run();
    Task<> AskForConsent();
    Task<> UpdateConsent();
    void CompleteConsent();
    Task<> LoadScene(SceneIndices nextScene);
    Task<> WaitForServices();
    Task<> WaitForRemoteValues();
    Task<> WaitForAd();

    friend Container;
    struct Needs {
        LoadingScreen& loadingScreen;
        MRemoteConfig& mRemoteConfig;
        RemoteConfigLoader& remoteConfigLoader;
        AnalyticsStart& analyticsStart;
        UserProperties& userProperties;
        const ProgressEvents& progressEvents;
        MPrefabLoader& mPrefabLoader;
        MAds& mAds;
        const GameConfig& gameConfig;
        PrefsManager& prefsManager;
        SceneList& sceneList;
        ParkSession& parkSession;
        IConsentService& iConsentService;
        const OutsideServices& outsideServices;
        AttributionReader& attributionReader;
        LoginChoice& loginChoice;
        Application& application;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::string _consentError;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(Bootstrap, (), (_minWaitTime, _maxServicesLoadingTime, _maxAdsLoadingTime))
