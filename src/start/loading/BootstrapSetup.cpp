/*
 * Sets the saved language before the loading screen is made, then puts the screen into the kept
 * scene and switches it on once it is bound.
 */
#include "start/loading/BootstrapSetup.h"

#include "core/scenes/SceneList.h"
#include "core/texts/Texts.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "platform/OutsideServices.h"
#include "platform/remote/IRemoteConfigService.h"
#include "settings/Languages.h"
#include "start/loading/LoadingScreen.h"

static const ServiceKind<BootstrapSetup> bootstrapSetupKind;

void BootstrapSetup::Construct(Texts& texts, PrefsManager& prefs, Templates& templates, SceneList& scenes) {
    const std::string language = GetSavedLanguage(prefs);
    // A saved language that the texts don't have is passed over, and the current one stays.
    if (texts.Languages().contains(language)) texts.SetLanguage(language);
    Object& screen = templates.Instantiate("start/LoadingScreen", scenes.Kept().Root());
    Container& all = In().container;
    // Lets others ask this container for the screen, as LoginChoice does.
    all.Bind(*screen.Find<LoadingScreen>());
    screen.SetActive(true);
}
