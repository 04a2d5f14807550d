/*
 * Decides at construction whether the foot panel shows at once or starts transparent and
 * untouchable until enough stations are active; IsShown turns true on either path.
 */
#include "park/screen/BottomGameScreenPanel.h"

#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/WidgetMotion.h"
#include "park/levels/MGame.h"

static const ContentKind<BottomGameScreenPanel> bottomGameScreenPanelKind;

void BottomGameScreenPanel::Construct(const MGame& game, const GameStats& stats) {
    if (!_hidePanel || game.ActiveStations.Get() >= _stationsNeeded || stats.LevelNumber() != 0)
        return IsShown.Set(true);
    _fader->_alpha = 0;
    _fader->_isInteractable = false;
    _fader->_takesTouches = false;
    _lifetime.Add(First(
        game.ActiveStations, [this](int open) { return open >= _stationsNeeded; }, [this](int) { FadeIn(); }));
}

void BottomGameScreenPanel::FadeIn() {
    IsShown.Set(true);
    // Touches are let through from the start of the fade, and IsShown is already true while the
    // panel is still nearly transparent.
    _fader->_isInteractable = true;
    _fader->_takesTouches = true;
    FadeTo(_needs->tweens, *_fader, 1, 0.4);
}
