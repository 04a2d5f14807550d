#include "tutorials/park/NextStepsTutorial.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "engine/scene/Scene.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingUI.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/introduction/SWorldArrow.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/quiet/QuietMoment.h"
#include "park/screen/GameScreen.h"
#include "park/stations/BuildingInfo.h"
#include "progression/stars/LevelProgressBar.h"
#include "tutorials/park/STutorial.h"
#include "tutorials/push/SPushable.h"
#include "ui/base/MUI.h"

static const TutorialKind<NextStepsTutorial> nextStepsTutorialKind;

static constexpr int BestSlide = 25;     // as good as it gets before the next zone opens
static constexpr double ReadingTime = 5; // seconds

void NextStepsTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _levelUpgradeScreen = _needs->mUI.GetWindow<LevelUpgradeScreen>();
}

int NextStepsTutorial::LevelOf(StationType type) const {
    return _needs->levelStats.Station(type).UpgradedLevelNumber.Get();
}

bool NextStepsTutorial::IsNotEnded() const {
    return _needs->gameStats.LevelNumber() == 0 && LevelOf(StationType::Tubes) == 0;
}

void NextStepsTutorial::Subscribe() {
    if (LevelOf(StationType::Slide) == 0) {
        Begin("lead to the slide's window", ImproveSlide());
        Begin("explain stars", ExplainStars());
    }
    Begin("lead to the tubes", LeadToTubes());
    Begin("explain tubes", ExplainTubes());
}

void NextStepsTutorial::Begin(const char* name, Task<> step) const {
    _needs->sTutorial.In().tasks.Start(name, _needs->sTutorial.In().life.Token(), std::move(step));
}

Task<> NextStepsTutorial::ImproveSlide() {
    co_await Next{_needs->sTutorial.Owner().Find<SPushable>()->TutorialAccelerated};
    co_await _needs->quietMoment.Lasting(1);
    Say("ImproveSlide", [this, level = LevelOf(StationType::Slide)] { return LevelOf(StationType::Slide) > level; });
    co_await PointAt(StationType::Slide);
}

Task<> NextStepsTutorial::ExplainStars() {
    co_await Next{_levelUpgradeScreen->Closed1};
    co_await _needs->quietMoment.Lasting(0.5);
    Say("StarsOpenZones");
    for (double shown = 0; shown < ReadingTime; ++shown) {
        _gameScreen->ProgressBar().DrawAttention();
        co_await Seconds{1};
    }
}

Task<> NextStepsTutorial::LeadToTubes() {
    co_await Until{[this] { return LevelOf(StationType::Slide) >= BestSlide; }};
    co_await _needs->quietMoment.Lasting(1);
    if (LevelOf(StationType::Tubes) > 0) co_return;
    Say("TubesNext", [this] { return LevelOf(StationType::Tubes) > 0; });
    co_await PointAt(StationType::Tubes);
}

Task<> NextStepsTutorial::ExplainTubes() {
    co_await Until{[this] { return LevelOf(StationType::Tubes) > 0; }};
    co_await _needs->quietMoment.Lasting(2);
    Say("TubesExplained");
}

void NextStepsTutorial::Say(const char* term, std::function<bool()> isOutdated) const {
    _needs->sTutorial.ShowDialogueBubble(_needs->texts.Get(term), ReadingTime, std::move(isOutdated));
}

Task<> NextStepsTutorial::PointAt(StationType type) const {
    const auto& buildings = _needs->mGame.LevelNow().Buildings;
    if (!buildings.contains(type)) co_return;
    const BuildingComponent& building = *buildings.at(type)->BuildingComponent;
    const BuildingUI& tapped = building.CurrentLvl() > 0 ? *building.UpgradeUI : *building.UnlockUI;
    SWorldArrow& arrows = *_needs->sTutorial.Owner().Find<SWorldArrow>();
    arrows.ShowArrow(WorldArrowUsage::NextStep, *tapped._iconParent);
    const int level = building.CurrentLvl();
    co_await Until{[&] { return tapped.Popup->IsOpened.Get() || building.CurrentLvl() > level; }};
    arrows.HideArrow(WorldArrowUsage::NextStep);
}
