/*
 * Keeps the button's icon, name, marker and lock in step with the player's progress. Construct
 * settles what holds for the button's whole life, while Subscribe sets up what has to be followed
 * until Unsubscribe clears it. A click raises Clicked if the button is open, and otherwise shows a
 * tip with the text from Label.
 */
#include "progression/map/LevelUpButton.h"

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "park/levels/MGame.h"
#include "park/screen/FootButton.h"
#include "progression/quests/MLevelQuest.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<LevelUpButton> levelUpButtonKind;

namespace PrefKeys {
static const PrefKey<int> LevelUpButtonForceShow{"LUB_force_show"};
static const PrefKey<int> LevelUpButtonTutorialFinished{"LUB_TutorialFinished"};
} // namespace PrefKeys

void LevelUpButton::Construct() {
    // Only the presence of the key counts, not its value. ForceShow writes it, and so the button
    // stays shown after a restart.
    Owner().Find<ScreenButton>()->staysShown = _needs->prefsManager.HasKey(PrefKeys::LevelUpButtonForceShow);
    for (const Ref<Image>& icon : _icon) icon->_icon = LeadsToMap() ? _newMapSprite : _defaultSprite;
}

bool LevelUpButton::LeadsToMap() const { return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseNewMap); }

void LevelUpButton::Subscribe() {
    // Two sources call this, each with its own flag, so the argument is ignored and both are read
    // afresh.
    const auto mark = [this](bool) {
        ShowMayGo(_needs->mGame.LevelCompleted.Get() && _needs->mLevelQuest.AreAllQuestsGot().Get());
    };
    _openedDisposable.Add(_needs->mGame.LevelCompleted.Subscribe(mark));
    // The subscription above already sets the marker at the start; this one only has to react to
    // changes.
    _openedDisposable.Add(_needs->mLevelQuest.AreAllQuestsGot().SubscribeChanges(mark));
    _openedDisposable.Add(_lockableButton->OnClick().Subscribe([this] { OnClick(); }));

    const auto isFarEnough = [](int level) { return level >= NewMapUnlockLevel; };
    const Reactive<int>& level = _needs->levelStats.MaxAchievedBuildingLevel;
    // All three must hold: the button leads to the map, this is the first park, and no building
    // has reached level 25. At 24 it stays closed, and the step to 25 opens it.
    const bool isForLater = LeadsToMap() && _needs->gameStats.LevelNumber() == 0 && !isFarEnough(level.Get());
    _view->SetOpen(!isForLater);
    if (isForLater) _openedDisposable.Add(First(level, isFarEnough, [this](int) { _view->Open(); }));
}

void LevelUpButton::ShowMayGo(bool mayGo) {
    SetMarker(mayGo);
    ScreenButton& button = *Owner().Find<ScreenButton>();
    // The next park is named when the player may go, or when there is no map to lead to. Only a
    // button to the map with something left to do is called after the map.
    button._name = mayGo || !LeadsToMap() ? "NextParkPlace" : "MapPlace";
    _text->SetTerm(button._name);
}

void LevelUpButton::ForceShow() {
    _needs->prefsManager.SetInt(PrefKeys::LevelUpButtonForceShow, 1);
    Owner().Find<ScreenButton>()->staysShown = true;
    Owner().SetActive(true);
}

void LevelUpButton::OnClick() {
    if (!_view->IsOpen()) return Owner().FindAbove<TipController>()->ShowTip(*this, false, TipDirection::Up);
    _needs->prefsManager.SetInt(PrefKeys::LevelUpButtonTutorialFinished, 1);
    Clicked.Raise();
}

const Rect& LevelUpButton::SpawnPoint() const { return _view->SpawnPoint(); }
std::string LevelUpButton::Label() const {
    return _needs->texts.Get("AnyStationTip", NewMapUnlockLevel, _needs->texts.Get("MapPlace"));
}
