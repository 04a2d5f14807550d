#include "tutorials/park/OpenNewMapTutorial.h"

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "park/screen/GameScreen.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "progression/map/LevelUpButton.h"
#include "progression/map/LevelsMapRoute.h"
#include "progression/map/LevelsMapScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const TutorialKind<OpenNewMapTutorial> openNewMapTutorialKind;

namespace PrefKeys {
static const PrefKey<int> MapNewTutor{"MapNewTutor"};
}

static constexpr float Corner = 35; // units, of the light's

void OpenNewMapTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _levelUpButton = *_gameScreen->Button("NextPark").Owner().Find<LevelUpButton>();
    _levelsMapScreen = _needs->mUI.GetWindow<LevelsMapScreen>();
    _playerDialogueScreen = _needs->mUI.GetWindow<PlayerDialogueScreen>();
}

bool OpenNewMapTutorial::IsNotEnded() const {
    return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseNewMap) && _needs->gameStats.LevelNumber() == 0 &&
           !_needs->prefsManager.HasKey(PrefKeys::MapNewTutor);
}

void OpenNewMapTutorial::Subscribe() {
    Disposable.Add(First(
        _needs->levelStats.MaxAchievedBuildingLevel,
        [](int level) { return level >= LevelUpButton::NewMapUnlockLevel; },
        [this](int) { Run("show the map of parks", BeginSoon()); }));
}

Task<> OpenNewMapTutorial::BeginSoon() {
    co_await Frames{5};
    AddEvent({"NewMapTutorial", 0});
}

void OpenNewMapTutorial::StartTutorial() {
    _needs->prefsManager.SetInt(PrefKeys::MapNewTutor, 1);
    _levelUpButton->ForceShow();
    _queuedEventsController.Mediator.AddToExceptions<LevelsMapScreen>(1);
    EndWith(*_levelsMapScreen);
    static constexpr double Delay = 0.4;
    _mainTutorial.WaitAndShow(
        _levelUpButton->Owner(), TutorialName::None, [this] { OnLevelUppingFaderShown(); }, Delay);
}

void OpenNewMapTutorial::OnLevelUppingFaderShown() {
    _levelUpButton->LockableButton().ForceUnlock();
    _arrow =
        _mainTutorial.ShowArrowAt(*_levelUpButton->Owner().Find<Rect>(), *_gameScreen, _needs->texts.Get("MapIsThere"));
    Disposable.Add(_levelUpButton->Clicked.SubscribeOnce([this] {
        static constexpr float Quick = 0.1525f; // seconds
        _mainTutorial.SetWindowFadeOutDur(Quick);
        _mainTutorial.HideWindow();
        _mainTutorial.HideArrow(_arrow);
    }));
    Disposable.Add(FirstTrue(_levelsMapScreen->IsOpened, [this] {
        _levelsMapScreen->SetFullScreenButton(true);
        _levelsMapScreen->CaptainDialogueRoot().SetActive(false);
        Hold([this] {
            _levelsMapScreen->SetFullScreenButton(false);
            _levelsMapScreen->CaptainDialogueRoot().SetActive(true);
        });
        Run("explain the map of parks", ShowMap());
    }));
}

// The first park moves up, to make room for who talks about it.
Task<> OpenNewMapTutorial::ShowMap() {
    static constexpr float Lift = 980; // units
    static constexpr int Steps = 24;   // of the way up
    _levelsMapScreen->Scroll().Stop();
    for (int step = 1; step <= Steps; ++step) {
        const float part = static_cast<float>(step) / Steps;
        _levelsMapScreen->Route().LiftBy(Lift * Evaluate(BezierEase::OutSine, part));
        _levelsMapScreen->Scroll().SetNormalizedPosition(0);
        co_await Frames{1};
    }
    const LevelView& park = _levelsMapScreen->Route().FirstLevelView();
    _mainTutorial.WaitAndShowRect(park.Rect().Size(), Corner, park.Owner(), TutorialName::None,
                                  [this] { ShowPlayerDialogue(); });
}

void OpenNewMapTutorial::ShowPlayerDialogue() {
    _playerDialogueScreen->Initialize(
        {.texts = {_needs->texts.Get("new_map_dialogue_0"), _needs->texts.Get("new_map_dialogue_1")},
         .darkens = false});
    _playerDialogueScreen->OpenByFade();
    Disposable.Add(_playerDialogueScreen->DialogueSwitched.SubscribeOnce([this] { ShowOtherParks(); }));
    Disposable.Add(_playerDialogueScreen->Closing.SubscribeOnce([this] { LeaveMapToPlayer(); }));
}

void OpenNewMapTutorial::ShowOtherParks() {
    _levelsMapScreen->Route().LiftBy(0);
    _levelsMapScreen->Scroll().SetNormalizedPosition(0);
    Object& others = _levelsMapScreen->OtherParks();
    _mainTutorial.ReanimateToRect(others.Find<Rect>()->Size(), Corner, others, TutorialName::None);
}

void OpenNewMapTutorial::LeaveMapToPlayer() {
    _levelsMapScreen->Route().LiftBy(0);
    _mainTutorial.HideWindow();
    _levelsMapScreen->SetFullScreenButton(false);
    Object& captain = _levelsMapScreen->CaptainDialogueRoot();
    captain.SetActive(true);
    _needs->tweens.Scale(captain, Vec3(1), 0.4).From(Vec3(0)).With(Ease::OutBack);
}
