/*
 * Takes the game from its first scene to the main one. Run asks for consent, starts analytics and
 * remote config, then LoadScene waits in turn for services, remote values, possibly an ad, the
 * level's prefab, attribution and login before it loads the next scene and unloads its own. The
 * waits for consent, services, remote values and ads have time limits, so a silent service only
 * delays the start, while the prefab is waited for as long as it takes. The loading bar follows
 * these steps.
 */
#include "start/loading/Bootstrap.h"

#include <spdlog/spdlog.h>
#include <algorithm>

#include "analytics/delivery/UserProperties.h"
#include "analytics/events/ProgressEvents.h"
#include "analytics/start/AnalyticsStart.h"
#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteConfigLoader.h"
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

void Bootstrap::Start() {
    _lifetime.Add(_needs->loadingScreen._supportButton->Clicked.Subscribe([this] {
        const bool isOpened = _needs->application.OpenLink(_needs->gameConfig.MailURL);
        _needs->loadingScreen._notOpened->SetActive(!isOpened);
    }));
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
    const double latest = _needs->clock.UnscaledTime() + static_cast<double>(_maxServicesLoadingTime);
    co_await Until{[&] { return !update.IsRunning() || _needs->clock.UnscaledTime() >= latest; }};
    // An update that is still running at the deadline counts as failed. The form is asked for only
    // when there is no error so far.
    if (update.IsRunning()) _consentError = "no answer";
    if (_consentError.empty()) _consentError = co_await _needs->iConsentService.ShowFormIfRequired();
    if (!_consentError.empty()) spdlog::error("Consent: {}", _consentError);
}

Task<> Bootstrap::UpdateConsent() { _consentError = co_await _needs->iConsentService.Update(); }

void Bootstrap::CompleteConsent() {
    _needs->loadingScreen._bootstrapIconFitter->Initialize();
    _needs->analyticsStart.Initialize();
    _needs->remoteConfigLoader.Begin();
    _needs->loadingScreen._loadingProgressBar->SetFill(0);
    _needs->loadingScreen.ShowVersion(
        fmt::format("v{}.{}", _needs->application.Version, _needs->prefsManager.GetInt(PrefKeys::AbTestNumber)));
    // WelcomeMessageController takes PlayerFirstSession as the sign that the player isn't new, and
    // shows notes after an update only when it is there.
    if (_needs->prefsManager.HasKey(PrefKeys::FirstSession))
        _needs->prefsManager.SetInt(PrefKeys::PlayerFirstSession, 1);
    // The screen outlasts this scene: who goes on in Sweet Bay has it until that is there.
    _needs->parkSession.BootstrapCanBeUnfaded
        .SubscribeOnce([screen = &_needs->loadingScreen] { screen->FadeLoadingUI(); })
        .ForGood();
}

Task<> Bootstrap::LoadScene(SceneIndices nextScene) {
    // Begun before the other waits, so that the seconds the attribution service needs pass while
    // the rest loads. The prefab likewise loads alongside and is only awaited further down.
    _needs->attributionReader.Begin();
    _needs->mPrefabLoader.PreLoadNextLevel(false);
    co_await WaitForServices();
    co_await WaitForRemoteValues();
    if (_needs->outsideServices.IsOnline() && _needs->prefsManager.HasKey(PrefKeys::FirstSession)) co_await WaitForAd();
    co_await Seconds{static_cast<double>(_needs->loadingScreen._loadingProgressBar->FillTo(Border2))};
    co_await Until{[this] { return _needs->mPrefabLoader.LoadedLevel != nullptr; }};
    co_await _needs->attributionReader.Read();
    _needs->mRemoteConfig.BindDefault();
    _needs->mAds.Initialize();
    co_await _needs->loginChoice.Make();

    _needs->userProperties.SetLoadTime();
    _needs->progressEvents.OnLoadingEnded(); // before whatever the park reports
    co_await _needs->sceneList.Load(nextScene, SceneMode::Additive);
    co_await Frames{2};
    // Comes last, as this task runs on the token of the scene that it unloads.
    _needs->sceneList.Unload(SceneIndices::Bootstrap);
}

Task<> Bootstrap::WaitForServices() {
    ProgressBarUIElement& bar = *_needs->loadingScreen._loadingProgressBar;
    // Goes on for at least _minWaitTime even when the services are ready at once. At
    // _maxServicesLoadingTime it leaves the whole method, so the wait for fetching below is
    // skipped too. Halfway to that limit the bar stands at 0.5 * 0.3 = 0.15.
    for (float elapsed = 0; elapsed < _minWaitTime || !_needs->remoteConfigLoader.ServicesReady;
         elapsed += _needs->clock.DeltaTime()) {
        if (elapsed >= _maxServicesLoadingTime) co_return;
        bar.SetFill(elapsed / _maxServicesLoadingTime * Border0);
        co_await Frames{1};
    }
    float elapsed = 0;
    do {
        // Fills from 0.3 to 0.6 over three seconds: at 1.5 it shows 0.45. Values fetched after 0.2
        // seconds still wait until more than half a second has passed.
        bar.SetFill(Border0 + (Border1 - Border0) * std::min(elapsed / MostFetching, 1.f));
        co_await Frames{1};
        elapsed += _needs->clock.DeltaTime();
    } while (elapsed < MostFetching && !(elapsed > LeastFetching && _needs->remoteConfigLoader.Fetched));
}

Task<> Bootstrap::WaitForRemoteValues() {
    bool isLoaded = false;
    Subscriptions here;
    // Subscribed before the activation, so a signal raised during that call isn't missed. The
    // subscription is local and goes before isLoaded does, so a late signal after the timeout
    // can't write to a dead variable.
    here.Add(_needs->remoteConfigLoader.ConfigLoaded.SubscribeOnce([&isLoaded] { isLoaded = true; }));
    _needs->remoteConfigLoader.ActivateDefaultConfig();
    for (float elapsed = 0; !isLoaded && elapsed < MostActivating; elapsed += _needs->clock.DeltaTime())
        co_await Frames{1};
}

Task<> Bootstrap::WaitForAd() {
    // Ends as soon as an ad is ready. Until then the bar moves from 0.6 towards 1, so half of
    // _maxAdsLoadingTime gives 0.8; FillTo in LoadScene covers what is left.
    for (float elapsed = 0; !_needs->mAds.IsRewardedAdReady() && elapsed < _maxAdsLoadingTime;
         elapsed += _needs->clock.DeltaTime()) {
        const float part = std::min(elapsed / _maxAdsLoadingTime, 1.f);
        _needs->loadingScreen._loadingProgressBar->SetFill(Border1 + (Border2 - Border1) * part);
        co_await Frames{1};
    }
}
