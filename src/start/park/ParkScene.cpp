/*
 * Prepares a park in steps. ParkSaves lets the prefs be written again, ParkSetup begins the
 * session and fills the scene's container with what depends on the kind of park, and ParkOpening
 * switches the game on and opens the main screen.
 */
#include "start/park/ParkScene.h"

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "meta/park/MetaChecker.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/screen/GameScreen.h"
#include "saves/PrefsManager.h"
#include "settings/Languages.h"
#include "ui/base/MUI.h"

static const ServiceKind<ParkSaves> parkSavesKind;
static const ServiceKind<ParkSetup> parkSetupKind;
static const ContentKind<ParkOpening> parkOpeningKind;

ParkSaves::ParkSaves(PrefsManager& prefs) { prefs.BlockWriting = false; }

void ParkSetup::Construct(ParkSession& session, AdditionalLevelKey& levelKey, const GameConfig& config,
                          const GameStats& gameStats, Texts& texts, const MRemoteConfig& remotes,
                          const PrefsManager& prefs) {
    session.Begin(In().life.Token());
    SetUpLanguage(texts, remotes, prefs);

    // The key is made in the process's container and outlives this scene, so each park has to set
    // it anew or it would keep the kind of the park before.
    levelKey.KeyType = _kind;
    const bool isEvent = _kind == AdditionalLevelKeyType::Event;
    // An event has one configuration of its own, whatever the level number; the main park's is
    // looked up by that number.
    In().container.Make<LevelConfig>(isEvent ? config._eventConfig : config.GetLevelConfig(gameStats.LevelNumber()));
    In().container.Make<MetaChecker>(!isEvent);
    // Needs the MetaChecker made just above, whose answer it takes over.
    In().container.Make<RunningLevel>(isEvent, In().container.Get<MetaChecker>().UseMeta());
}

void ParkOpening::Wake() {
    _game->Owner().SetActive(true);
    auto& ui = In().container.Get<MUI>();
    ui.ShowWindow<GameScreen>();
    BaseUI::SetAsFirstSibling(ui.GetWindow<GameScreen>()); // behind whoever speaks already
}
