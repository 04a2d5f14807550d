#include "tutorials/park/LevelUpTutorial.h"

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "engine/widgets/Rect.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "progression/map/LevelUpButton.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const TutorialKind<LevelUpTutorial> levelUpTutorialKind;

namespace PrefKeys {
static const PrefKey<int> LevelUpTutorialEnded{"Pref_level_up_tutor_ended"};
}

void LevelUpTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _button = *_gameScreen->Button("NextPark").Owner().Find<LevelUpButton>();
}

bool LevelUpTutorial::IsNotEnded() const {
    return !_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseLevelQuests) &&
           !_needs->prefsManager.HasKey(PrefKeys::LevelUpTutorialEnded);
}

void LevelUpTutorial::Subscribe() {
    Disposable.Add(
        FirstTrue(_needs->mGame.LevelCompleted, [this] { Run("show the way to the next park", BeginSoon()); }));
}

Task<> LevelUpTutorial::BeginSoon() {
    co_await Frames{2};
    AddEvent({"LevelUpTutorial", 70});
}

void LevelUpTutorial::StartTutorial() {
    static constexpr double Delay = 0.3;
    _needs->prefsManager.SetInt(PrefKeys::LevelUpTutorialEnded, 1);
    _button->ForceShow();
    _mainTutorial.WaitAndShow(
        _button->Owner(), TutorialName::None, [this] { OnLevelUppingFaderShown(); }, Delay);
}

// What the button opens waits for this to end.
void LevelUpTutorial::OnLevelUppingFaderShown() {
    _button->LockableButton().ForceUnlock();
    _arrow = _mainTutorial.ShowArrowAt(*_button->Owner().Find<Rect>(), *_gameScreen);
    Disposable.Add(_button->Clicked.SubscribeOnce([this] {
        static constexpr float Quick = 0.1525f; // seconds
        _mainTutorial.SetWindowFadeOutDur(Quick);
        End();
    }));
}
