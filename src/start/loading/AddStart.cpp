/*
 * Fills the containers for the start of the game. AddStart makes services for the whole process,
 * while AddBootstrap sets the language and builds the loading screen and then the Bootstrap object
 * in its scene. Both the cover and the loading screen hang below the kept scene, so they outlast
 * the scenes that come and go.
 */
#include "start/loading/AddStart.h"

#include "analytics/MAnalytics.h"
#include "config/GameConfig.h"
#include "config/RemoteConfigLoader.h"
#include "core/Process.h"
#include "core/scenes/MSceneLoader.h"
#include "core/scenes/SceneCover.h"
#include "core/stats/GameStats.h"
#include "platform/attribution/LocalAttribution.h"
#include "platform/consent/LocalConsent.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "settings/Languages.h"
#include "start/loading/AttributionReader.h"
#include "start/loading/LoadingScreen.h"
#include "start/loading/LoginChoice.h"

void AddStart(Process& process) {
    Container& container = process.container;
    container.BindAs<IConsentService>(container.Make<LocalConsent>(process.services));
    auto& attribution = container.Make<LocalAttribution>(process.services);
    attribution.key = container.Get<GameConfig>().AttributionKey;
    container.BindAs<IAttributionService>(attribution);
    container.Make<CloudBootstrapPart>();
    container.Make<RemoteConfigLoader>();
    container.Get<MAnalytics>().Connect(container.Get<GameStats>(), container.Get<PrefsManager>(), process.random,
                                        process.clock);

    Object& cover = process.templates.Instantiate("start/Cover", container.Get<SceneList>().Kept().Root());
    cover.Inject();
    container.Get<MSceneLoader>().SetCover(*cover.Find<SceneCover>());
}

void AddBootstrap(Process& process, Scene& scene) {
    const std::string language = GetSavedLanguage(process.container.Get<PrefsManager>());
    // Comes before the screen is made, so its texts can start in the saved language. One that the
    // texts don't have leaves the current language in place.
    if (process.texts.Languages().contains(language)) process.texts.SetLanguage(language);
    Object& screen =
        process.templates.Instantiate("start/LoadingScreen", process.container.Get<SceneList>().Kept().Root());
    // The screen, the reader and the login choice must be in the container before Bootstrap is
    // instantiated, as it asks for them.
    scene.container.Bind(*screen.Find<LoadingScreen>());
    scene.container.Make<AttributionReader>();
    scene.container.Make<LoginChoice>();
    screen.SetActive(true);
    process.templates.Instantiate("start/Bootstrap", scene.Root()).SetActive(true);
}
