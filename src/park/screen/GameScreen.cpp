#include "park/screen/GameScreen.h"

#include "economy/gems/GemsUI.h"
#include "economy/money/MoneyUI.h"
#include "economy/tickets/TicketsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetMotion.h"
#include "park/screen/BottomGameScreenPanel.h"
#include "progression/stars/LevelProgressBar.h"
#include "progression/stars/StarsUIAnimator.h"
#include "ui/base/MUI.h"
#include "view/input/InputZoned.h"

static const ContentKind<GameScreen> gameScreenKind;

static constexpr double FadeTime = 0.3;

// A finger that was on the park when a window opened or closed moves it no more.
void GameScreen::Construct(InputZoned& input, const MUI& mui) { input.ResetWith(mui.AllWindows()); }

Rect* GameScreen::MoneyTarget() { return &_moneyUI->MoneyParentRect(); }
Rect* GameScreen::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
Rect* GameScreen::TicketsTarget() { return _ticketsUI->Icon().Owner().Find<Rect>(); }

void GameScreen::FadeIn() {
    Window::FadeIn();
    FadeTo(Moving(), *_contentCG, 1, FadeTime).From(0).With(_fadeInEase);
}

Tween GameScreen::FadeOut() { return FadeTo(Moving(), *_contentCG, 0, FadeTime).From(1).With(_fadeOutEase); }

void GameScreen::OnOpened() {
    Window::OnOpened();
    _contentCG->_alpha = 1; // a fade may have left it dark
    _progressBar->OnOpened();
    _starsUIAnimator->OnOpened();
}

void GameScreen::OnClosed() {
    Window::OnClosed();
    _progressBar->OnClosed();
    _starsUIAnimator->OnClosed();
}
