/*
 * Gives other code the widgets of the main screen to aim at, finds feature buttons by their object
 * name, and passes opening and closing on to its parts. Wake collects the shared places and wires
 * their taps to the tray, so a place added later gets no handler and no refresh. Lookups by name
 * search the tree anew on each call, which lets them find buttons that came after Wake.
 */
#include "park/screen/GameScreen.h"

#include "economy/gems/GemsUI.h"
#include "economy/money/MoneyUI.h"
#include "economy/money/MoneyUIInfoPanel.h"
#include "economy/tickets/TicketsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetMotion.h"
#include "park/screen/BottomGameScreenPanel.h"
#include "park/screen/StackTray.h"
#include "progression/stars/LevelProgressBar.h"
#include "progression/stars/StarsUIAnimator.h"
#include "ui/base/MUI.h"
#include "ui/elements/CountingBalance.h"
#include "ui/elements/TipController.h"
#include "ui/screen/ScreenButton.h"
#include "ui/screen/StackButton.h"
#include "view/input/InputZoned.h"

static const ContentKind<GameScreen> gameScreenKind;

static constexpr double FadeTime = 0.3;

// A finger that was on the park when a window opened moves it no more. Where one closes it goes on: the park follows
// the swipe that closed it.
void GameScreen::Construct(InputZoned& input, const MUI& mui) { input.ResetWith(mui.AllWindows()); }

Rect* GameScreen::MoneyTarget() { return &_moneyUI->MoneyParentRect(); }
Rect* GameScreen::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
Rect* GameScreen::TicketsTarget() { return _ticketsUI->Icon().Owner().Find<Rect>(); }

// Also while the stand isn't open, and its button hidden.
Rect* GameScreen::IceCreamTarget() {
    const ScreenButton* stand = FindButton("IceCream");
    // The rect of the picture, not of the whole button; null when no feature has brought the
    // stand, so callers must check.
    return stand ? stand->_picture->Owner().Find<Rect>() : nullptr;
}

CountingBalance* GameScreen::HybridEventBalanceLabel() {
    const ScreenButton* stand = FindButton("IceCream");
    return stand ? stand->Owner().FindBelow<CountingBalance>() : nullptr;
}

void GameScreen::Wake() {
    _places = Owner().FindAllBelow<StackButton>();
    // The widget class is written ::Button because the member function Button hides it inside this
    // class.
    for (StackButton* place : _places)
        _lifetime.Add(place->Owner().Find<::Button>()->Clicked.Subscribe(
            [this, place] { _tray->Show(place->Buttons(), *place->Owner().Find<Rect>()); }));
}

void GameScreen::LateUpdate() {
    for (StackButton* place : _places) place->Refresh();
}

// The first match in the tree wins. A missing name gives null, which Button turns into an
// exception and the other callers into a null of their own.
ScreenButton* GameScreen::FindButton(std::string_view name) const {
    for (ScreenButton* button : Owner().FindAllBelow<ScreenButton>())
        if (button->Owner().name == name) return button;
    return nullptr;
}

ScreenButton& GameScreen::Button(std::string_view name) const {
    if (ScreenButton* button = FindButton(name)) return *button;
    throw std::out_of_range("the main screen has no button " + std::string(name));
}

const StackButton* GameScreen::SharedPlaceOf(std::string_view button) const {
    const ScreenButton* found = FindButton(button);
    // Null stands for three cases alike: no such button, no StackButton above it, or one that
    // isn't shared at present.
    const auto* place = found ? found->Owner().FindAbove<StackButton>() : nullptr;
    return place && place->IsShared() ? place : nullptr;
}

void GameScreen::CloseTray() { _tray->Hide(); }

void GameScreen::SetButtonsState(bool areShown) const {
    // Buttons without _comesWithBoost keep their state, and staysShown overrules hiding: with
    // areShown false such a button is still set active.
    for (const ScreenButton* button : Owner().FindAllBelow<ScreenButton>())
        if (button->_comesWithBoost) button->Owner().SetActive(areShown || button->staysShown);
}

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
    for (const TipController* tips : Owner().FindAllBelow<TipController>()) tips->OnClosed();
    // Switched off at once, without the closing animation that CloseTray would play.
    _tray->Owner().SetActive(false);
}
