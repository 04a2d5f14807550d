/*
 * Shows where the player stands in the row of parks and offers either the way on or a hint at what
 * is missing. OnOpened reads the state once and sets buttons, hints and row by it. The clicks are
 * passed on as signals, so moving on and showing the quests is up to the listeners.
 */
#include "progression/map/LevelUpPopup.h"

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/levels/StarsLevelTracker.h"
#include "progression/quests/MLevelQuest.h"

static const ContentKind<MapUIElement> mapUIElementKind;
static const ContentKind<LevelUpPopup> levelUpPopupKind;

void MapUIElement::SetView(int number, bool isActive, bool isUnlocked) const {
    _number->SetText(std::to_string(number));
    // The player's own park has the unlocked back, but its line to the next one stays locked until
    // that park is behind.
    _back->_color = isActive || isUnlocked ? _unlockedColor : _lockedColor;
    _lineIcon->_color = isUnlocked ? _lineUnlockedColor : _lineLockedColor;
    _activeMark->SetActive(isActive);
}

void LevelUpPopup::Wake() {
    _lifetime.Add(_levelUpButton->Clicked.Subscribe([this] { LevelUpClicked.Raise(); }));
    _lifetime.Add(_lockedButton->Clicked.Subscribe([this] { OnLockedClicked(); }));
}

void LevelUpPopup::OnOpened() {
    Window::OnOpened();
    const bool isCompleted = _needs->mGame.LevelCompleted.Get(), isPaid = _needs->mLevelQuest.AreAllQuestsGot().Get();
    // Exactly one of the two buttons shows. An incomplete park shows the locked one with the star
    // hint; a complete one with unpaid quests shows it with the reward hint.
    _levelUpButton->Owner().SetActive(isCompleted && isPaid);
    _lockedButton->Owner().SetActive(!isCompleted || !isPaid);
    _arrow->SetActive(_needs->gameStats.LevelNumber() == 0);
    _collectAllRewardTMP->SetActive(isCompleted && !isPaid);
    _maxLevelText->Owner().SetActive(!isCompleted);
    const LevelProgression& stars = *_needs->mGame.LevelNow().LevelProgression();
    // Indices start at 0, so a MaxIndex of 4 reads as level 5.
    _maxLevelText->SetText(_needs->texts.Get("reach_star_level", stars.StarsLevelTracker().MaxIndex() + 1));
    SetMapView(_needs->gameStats.LevelNumber());
}

void LevelUpPopup::SetMapView(int levelNumber) const {
    // The row shows the parks in pages. With five toggles and level number 7, here is 2: the
    // toggles read 6 to 10, the third (8) is active, and the two before it are unlocked. The row
    // must not be empty, since its size is the divisor.
    const int count = static_cast<int>(_mapProgressToggles.size()), here = levelNumber % count;
    for (int i = 0; i < count; ++i)
        _mapProgressToggles[static_cast<std::size_t>(i)]->SetView(levelNumber + i - here + 1, i == here, i < here);
}

void LevelUpPopup::OnLockedClicked() {
    // Only a complete park with unpaid quests has something to show. The state is read again, as
    // it may have changed since the window opened.
    if (!_needs->mGame.LevelCompleted.Get() || _needs->mLevelQuest.AreAllQuestsGot().Get()) return;
    CloseByFade();
    QuestsWanted.Raise();
}
