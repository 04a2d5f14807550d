#include "start/loading/Bootstrap.h"

#include <spdlog/spdlog.h>
#include <algorithm>

#include "analytics/MAnalytics.h"
#include "config/GameConfig.h"
#include "config/MRemoteConfig.h"
#include "config/RemoteConfigLoader.h"
#include "core/scenes/MPrefabLoader.h"
#include "core/scenes/SceneList.h"
#include "core/systems/ParkSession.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "engine/world/Application.h"
#include "monetisation/ads/MAds.h"
#include "platform/OutsideServices.h"
#include "platform/consent/IConsentService.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "start/loading/AttributionReader.h"
#include "start/loading/BootstrapIconFitter.h"
#include "start/loading/LoadingScreen.h"
#include "start/loading/LoginChoice.h"
#include "ui/elements/ProgressBarUIElement.h"

static const ContentKind<Bootstrap> bootstrapKind;

// How full the bar is once the services are ready, once the remote values are there, and in the end.
static constexpr float Border0 = 0.3f, Border1 = 0.6f, Border2 = 1;
static constexpr float MostFetching = 3, LeastFetching = 0.5f, MostActivating = 1; // seconds

void Bootstrap::Construct(LoadingScreen& screen, MRemoteConfig& mRemoteConfig, MAnalytics& mAnalytics,
                          MPrefabLoader& mPrefabLoader, MAds& mAds, const GameConfig& gameConfig, PrefsManager& prefs,
                          SceneList& scenes, ParkSession& session, IConsentService& consent,
                          const OutsideServices& services, AttributionReader& attribution, LoginChoice& login,
                          Application& application, const Clock& clock, RemoteConfigLoader& remoteLoader) {
    _screen = &screen;
    _mRemoteConfig = &mRemoteConfig;
    _mAnalytics = &mAnalytics;
    _mPrefabLoader = &mPrefabLoader;
    _mAds = &mAds;
    _gameConfig = &gameConfig;
    _prefs = &prefs;
    _scenes = &scenes;
    _session = &session;
    _consent = &consent;
    _services = &services;
    _attribution = &attribution;
    _login = &login;
    _application = &application;
    _clock = &clock;
    _remoteLoader = &remoteLoader;
}

void Bootstrap::Start() {
    _lifetime.Add(
        _screen->_supportButton->Clicked.Subscribe([this] { _application->LinkOpened.Raise(_gameConfig->MailURL); }));
    In().tasks.Start("start the game", In().life.Token(), Run());
}

Task<> Bootstrap::Run() {
    co_await AskForConsent();
    CompleteConsent();
    co_await LoadScene(SceneIndices::Main);
}

// Whatever comes of it, the game goes on.
Task<> Bootstrap::AskForConsent() {
    const StartedTask update = In().tasks.Start("update consent", In().life.Token(), UpdateConsent());
    const double latest = _clock->UnscaledTime() + static_cast<double>(_maxServicesLoadingTime);
    co_await Until{[&] { return !update.IsRunning() || _clock->UnscaledTime() >= latest; }};
    if (update.IsRunning()) _consentError = "no answer";
    if (_consentError.empty()) _consentError = co_await _consent->ShowFormIfRequired();
    if (!_consentError.empty()) spdlog::error("Consent: {}", _consentError);
}

Task<> Bootstrap::UpdateConsent() { _consentError = co_await _consent->Update(); }

void Bootstrap::CompleteConsent() {
    _screen->_bootstrapIconFitter->Initialize();
    _mAnalytics->Initialize();
    _remoteLoader->Begin();
    _screen->_loadingProgressBar->SetFill(0);
    _screen->ShowVersion(fmt::format("v{}.{}", _application->Version, _prefs->GetInt(PrefKeys::AbTestNumber)));
    if (_prefs->HasKey(PrefKeys::FirstSession)) _prefs->SetInt(PrefKeys::PlayerFirstSession, 1);
    _session->BootstrapCanBeUnfaded.SubscribeOnce([screen = _screen] { screen->FadeLoadingUI(); });
}

Task<> Bootstrap::LoadScene(SceneIndices nextScene) {
    _attribution->Begin();
    _mPrefabLoader->PreLoadNextLevel(false);
    co_await WaitForServices();
    co_await WaitForRemoteValues();
    if (_services->IsOnline() && _prefs->HasKey(PrefKeys::FirstSession)) co_await WaitForAd();
    co_await Seconds{static_cast<double>(_screen->_loadingProgressBar->FillTo(Border2))};
    co_await Until{[this] { return _mPrefabLoader->LoadedLevel != nullptr; }};
    co_await _attribution->Read();
    _mRemoteConfig->BindDefault();
    _mAds->Initialize();
    co_await _login->Make();

    co_await _scenes->Load(nextScene, SceneMode::Additive);
    _mAnalytics->SetLoadTime();
    _mAnalytics->OnLoadingEnded();
    co_await Frames{2};
    _scenes->Unload(SceneIndices::Bootstrap);
}

Task<> Bootstrap::WaitForServices() {
    ProgressBarUIElement& bar = *_screen->_loadingProgressBar;
    for (float elapsed = 0; elapsed < _minWaitTime || !_remoteLoader->ServicesReady; elapsed += _clock->DeltaTime()) {
        if (elapsed >= _maxServicesLoadingTime) co_return;
        bar.SetFill(elapsed / _maxServicesLoadingTime * Border0);
        co_await Frames{1};
    }
    float elapsed = 0;
    do {
        bar.SetFill(Border0 + (Border1 - Border0) * std::min(elapsed / MostFetching, 1.f));
        co_await Frames{1};
        elapsed += _clock->DeltaTime();
    } while (elapsed < MostFetching && !(elapsed > LeastFetching && _remoteLoader->Fetched));
}

Task<> Bootstrap::WaitForRemoteValues() {
    bool isLoaded = false;
    Subscriptions here;
    here.Add(_remoteLoader->ConfigLoaded.SubscribeOnce([&isLoaded] { isLoaded = true; }));
    _remoteLoader->ActivateDefaultConfig();
    for (float elapsed = 0; !isLoaded && elapsed < MostActivating; elapsed += _clock->DeltaTime()) co_await Frames{1};
}

Task<> Bootstrap::WaitForAd() {
    for (float elapsed = 0; !_mAds->IsRewardedAdReady() && elapsed < _maxAdsLoadingTime;
         elapsed += _clock->DeltaTime()) {
        const float part = std::min(elapsed / _maxAdsLoadingTime, 1.f);
        _screen->_loadingProgressBar->SetFill(Border1 + (Border2 - Border1) * part);
        co_await Frames{1};
    }
}
