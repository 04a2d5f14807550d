/*
 * Assembles a park in a new scene and then sets it going. AddPark puts services and rules on two
 * inactive objects, fills the scene's container with what they need, and injects everything in one
 * go. Only then are the objects activated, rules before services, because the services make the
 * level and the rules have to be listening by then. AddAnswers offers figures of the running park
 * under names, and ShowOpenZones waits for the star count before it lets the zone controller
 * subscribe.
 */
#include "park/game/ParkScene.h"

#include "config/GameConfig.h"
#include "config/MRemoteConfig.h"
#include "core/Process.h"
#include "core/audio/AddAudio.h"
#include "core/audio/MAudio.h"
#include "core/audio/MBackMusic.h"
#include "core/pool/MPool.h"
#include "core/stats/AdditionalLevelKey.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/income/MIncome.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/motion/Tweens.h"
#include "engine/world/navigation/Navigation.h"
#include "park/bar/SBarStation.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingPurchases.h"
#include "park/buildings/SActiveStationsCounter.h"
#include "park/buildings/SStationBuilding.h"
#include "park/employees/SEmployee.h"
#include "park/employees/SEmployeeSpawner.h"
#include "park/employees/SUnpacking.h"
#include "park/game/MGame.h"
#include "park/income/SStationIncome.h"
#include "park/introduction/SGameStart.h"
#include "park/introduction/SWorldArrow.h"
#include "park/levels/Level.h"
#include "park/levels/RunningLevel.h"
#include "park/marks/ParkMarks.h"
#include "park/marks/SParkMarks.h"
#include "park/pool/SPoolEffectsPlayer.h"
#include "park/queues/SQueue.h"
#include "park/reception/SReception.h"
#include "park/saving/LevelStatsLoadSaver.h"
#include "park/screen/GameScreen.h"
#include "park/speech/DialogueBubbleController.h"
#include "park/speech/SLevelStartSpeech.h"
#include "park/speech/SRandomDialogueShower.h"
#include "park/stations/AddStationRules.h"
#include "park/stations/SFirstVisitorAnimatedStation.h"
#include "park/stations/SStation.h"
#include "park/stations/SVisitorLeaveOnServed.h"
#include "park/tips/STipsInfo.h"
#include "park/tubes/SCharacterTubeView.h"
#include "park/visitors/MVisitorPool.h"
#include "park/visitors/SVisitorSpawner.h"
#include "park/visitors/SVisitors.h"
#include "park/visitors/VisitorFactories.h"
#include "park/walking/SCharacterRotate.h"
#include "park/walking/SCharacterWalk.h"
#include "park/walking/SCharactersView.h"
#include "progression/stars/SLevelCompletedChecker.h"
#include "progression/zones/NewStarLevelEventController.h"
#include "progression/zones/ZoneRewards.h"
#include "saves/PrefsManager.h"
#include "settings/Languages.h"
#include "start/greetings/GameStartEventController.h"
#include "start/loading/BootstrapSafeguard.h"
#include "tutorials/park/STutorial.h"
#include "tutorials/push/SPushable.h"
#include "ui/base/AddInterface.h"
#include "ui/base/MUI.h"
#include "view/camera/AddCameras.h"
#include "view/input/InputZoned.h"

namespace {

// A notice reaches the systems in this order.
void AddRules(Object& rules) {
    rules.Add<SStationBuilding>();
    rules.Add<SActiveStationsCounter>();
    rules.Add<SWorldArrow>();
    rules.Add<SGameStart>();
    rules.Add<SLevelCompletedChecker>();
    rules.Add<SCharacterWalk>();
    rules.Add<SCharacterRotate>();
    rules.Add<SCharactersView>();
    rules.Add<SVisitors>();
    rules.Add<SVisitorSpawner>();
    rules.Add<SQueue>();
    rules.Add<SStation>();
    // Bound into the container, unlike the systems around it, so that others can ask for it, to
    // pay through AddIncome or to listen to Paid.
    rules.In().container.Bind(rules.Add<SStationIncome>());
    rules.Add<STipsInfo>();
    rules.Add<SEmployee>();
    rules.Add<SUnpacking>();
    rules.Add<SEmployeeSpawner>();
    rules.Add<SReception>();
    rules.Add<SVisitorLeaveOnServed>();
    rules.Add<SBarStation>();
    rules.Add<SFirstVisitorAnimatedStation>();
    AddStationRules(rules);
    rules.Add<SCharacterTubeView>();
    rules.Add<SPoolEffectsPlayer>();
    rules.Add<SPushable>();
    rules.Add<STutorial>();
    rules.Add<SLevelStartSpeech>();
    rules.Add<SRandomDialogueShower>();
    rules.Add<SParkMarks>();
}

// Registers named questions about the park, tied to the scene's token. Each answer is a lambda
// that looks up its figure when asked, so nothing here is a snapshot.
void AddAnswers(Process& process, Scene& scene, MGame& game) {
    Infos& infos = process.infos;
    const auto add = [&](const char* name, auto answer) {
        process.answers.Add(scene.life.Token(), name, std::move(answer));
    };
    // Finds a building by the name of the object that owns its info. The search goes through the
    // current level's buildings at each question, so it follows a change of level; it needs a
    // level to be there.
    const auto building = [&game](const std::string& station) -> BuildingComponent& {
        for (const auto& [type, info] : game.CurrentLevel.Get()->Buildings)
            if (info->Owner().name == station) return *info->BuildingComponent;
        throw std::invalid_argument("the park has no " + station);
    };
    const LevelStats& stats = process.container.Get<LevelStats>();
    add("stars", [&game] { return game.LevelStarsAmount.Get(); });
    add("starLevel", [&stats] { return stats.StarsLevel.Get(); });
    add("visitors", [&infos] { return infos.OfType<VisitorInfo>().Count(); });
    add("employees", [&infos] { return infos.OfType<EmployeeInfo>().Count(); });
    add("income", [building](const std::string& station) { return building(station).CurrentIncome(); });
    add("price", [building](const std::string& station) { return building(station).NextUpgradeCost(); });
    add("level", [building](const std::string& station) { return building(station).CurrentLvl(); });
    add("incomePerSecond", [&income = scene.container.Get<MIncome>()] { return income.GetIncomePerSecond(); });
}

void ShowOpenZones(Process& process, Scene& scene, MGame& game) {
    // A config without a level asset leaves CurrentLevel null, and then there are no zones to
    // announce.
    if (!game.CurrentLevel.Get()) return;
    auto& newZones = scene.container.Get<NewStarLevelEventController>();
    // The controller subscribes only once StarsAmountInitialized turns true, so it does not act on
    // a star count that is not ready yet. GameDisposable keeps the wait alive after this function
    // returns.
    process.park.GameDisposable.Add(FirstTrue(game.StarsAmountInitialized, [&newZones] { newZones.Subscribe(); }));
}

} // namespace

void AddPark(Process& process, Scene& scene) {
    process.park.Begin(scene.life.Token());
    SetUpLanguage(process.texts, process.container.Get<MRemoteConfig>(), process.container.Get<PrefsManager>());
    Container& park = scene.container;
    // Both objects start inactive, so what is added to them does not wake before its needs are
    // bound and injected.
    Object& services = scene.Root().AddChild("Services", false);
    Object& rules = scene.Root().AddChild("Rules", false);

    Tweens& tweens = park.Make<Tweens>(process.clock);
    // Tweens advance here, in the Motion phase; without this step the camera glide of SGameStart
    // would stand still.
    scene.phases.Add(Phase::Motion, [&tweens] { tweens.Step(); });
    park.Make<Navigation>();
    AddCameras(process, scene);
    park.Make<VisitorFactoryConfig>();
    park.Make<EmployeeSpawnerConfig>();
    park.Bind(services.Add<MVisitorPool>());
    park.Bind(services.Add<MPool>());
    services.Add<BootstrapSafeguard>();
    MGame& game = services.Add<MGame>();
    // Has to be set before InjectAll, since SGameStart::Construct reads the key to tell an event
    // park from a main one.
    process.container.Get<AdditionalLevelKey>().KeyType = AdditionalLevelKeyType::Main;
    const int levelNumber = process.container.Get<GameStats>().LevelNumber();
    // MGame::Construct asks for this config. The game was added above but is injected only later,
    // so making the config after it is early enough.
    park.Make<LevelConfig>(process.container.Get<GameConfig>().GetLevelConfig(levelNumber));
    park.Make<RunningLevel>();
    park.Bind(game);
    park.Make<MIncome>();
    park.Make<LevelStatsLoadSaver>();
    park.Make<LevelUpgradeSaveLoader>();
    park.Make<MLevelUpgrades>();
    park.Make<BuildingPurchases>();
    park.Get<MLevelUpgrades>(); // loads what the player has
    AddSceneAudio(process, scene).Enable();
    Object& marks = process.templates.Instantiate("windows/screen/ParkMarks", scene.Root());
    park.Bind(*marks.Find<ParkMarks>());
    process.container.Get<MBackMusic>().Enable();
    Object& greetings = process.templates.Instantiate("start/Greetings", scene.Root());
    park.Bind(*greetings.Find<GameStartEventController>());
    MUI& ui = AddParkUI(process, scene);
    park.Bind(*ui.Owner().Find<DialogueBubbleController>());
    park.Get<InputZoned>().ResetWith(ui.AllWindows());
    park.Make<ZoneRewards>();
    park.Make<NewStarLevelEventController>();
    AddRules(rules);
    // Everything the Construct methods ask for has to be bound above this line. The rules are
    // complete by now too, which SGameStart::Construct relies on when it switches off its sibling
    // systems.
    park.InjectAll();

    AddAnswers(process, scene, game);
    marks.SetActive(true);
    greetings.SetActive(true);
    rules.SetActive(true);    // they follow the buildings from the first moment on
    services.SetActive(true); // makes the level
    // Placed after the services wake, because before that CurrentLevel is null and the function
    // would return at once.
    ShowOpenZones(process, scene, game);
    ui.ShowWindow<GameScreen>();
}
