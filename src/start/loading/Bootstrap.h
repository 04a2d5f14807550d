#pragma once
#include <boost/describe.hpp>

#include "core/scenes/SceneIndices.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Application;
class AttributionReader;
class Clock;
class GameConfig;
class IConsentService;
class LoadingScreen;
class LoginChoice;
class MAds;
class MAnalytics;
class MPrefabLoader;
class MRemoteConfig;
class OutsideServices;
class ParkSession;
class PrefsManager;
class RemoteConfigLoader;
class SceneList;

// Brings the game from nothing to a running park, behind the loading screen: consent, outside services, the level. Its
// waits have their bounds, whatever the services do.
class Bootstrap : public Component {
public:
    // In seconds:
    float _minWaitTime = 2;            // for the outside services to get ready
    float _maxServicesLoadingTime = 5; // at most
    float _maxAdsLoadingTime = 3;      // for an ad

    void Construct(LoadingScreen& screen, MRemoteConfig& mRemoteConfig, MAnalytics& mAnalytics,
                   MPrefabLoader& mPrefabLoader, MAds& mAds, const GameConfig& gameConfig, PrefsManager& prefs,
                   SceneList& scenes, ParkSession& session, IConsentService& consent, const OutsideServices& services,
                   AttributionReader& attribution, LoginChoice& login, Application& application, const Clock& clock,
                   RemoteConfigLoader& remoteLoader);
    static constexpr auto Inject = &Bootstrap::Construct;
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

    LoadingScreen* _screen = nullptr;
    MRemoteConfig* _mRemoteConfig = nullptr;
    MAnalytics* _mAnalytics = nullptr;
    MPrefabLoader* _mPrefabLoader = nullptr;
    MAds* _mAds = nullptr;
    const GameConfig* _gameConfig = nullptr;
    PrefsManager* _prefs = nullptr;
    SceneList* _scenes = nullptr;
    ParkSession* _session = nullptr;
    IConsentService* _consent = nullptr;
    const OutsideServices* _services = nullptr;
    AttributionReader* _attribution = nullptr;
    LoginChoice* _login = nullptr;
    Application* _application = nullptr;
    const Clock* _clock = nullptr;
    RemoteConfigLoader* _remoteLoader = nullptr;
    std::string _consentError;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(Bootstrap, (), (_minWaitTime, _maxServicesLoadingTime, _maxAdsLoadingTime))
