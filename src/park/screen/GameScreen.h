#pragma once
#include <string_view>
#include <vector>

#include "engine/motion/Ease.h"
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class BottomGameScreenPanel;
class CanvasGroup;
class InputZoned;
class MUI;
class GemsUI;
class LevelProgressBar;
class MoneyUI;
class ScreenButton;
class StackButton;
class StackTray;
class StarsUIAnimator;
class TicketsUI;
class TipController;

// The main screen, or HUD: what stays over the park while it is played. Features bring their buttons (ScreenButton) to
// its places.
class GameScreen : public Window, public IAnimatorTarget, public IMovablePointOwner {
public:
    using Super = Window;
    Ref<CanvasGroup> _contentCG;
    Ref<::MoneyUI> _moneyUI;
    Ref<::GemsUI> _gemsUI;
    Ref<::TicketsUI> _ticketsUI;
    Ref<LevelProgressBar> _progressBar;
    Ref<::BottomGameScreenPanel> _bottomGameScreenPanel;
    Ref<StarsUIAnimator> _starsUIAnimator;
    std::vector<Ref<CanvasGroup>> _topPanels; // all that hangs at the upper edge
    Ref<StackTray> _tray;                     // lays out the buttons that share a place
    Ref<TipController> _tipsController;
    Ref<Rect> _movablePoint;
    BezierEase _fadeInEase = BezierEase::InSine, _fadeOutEase = BezierEase::OutSine;

    void Construct(InputZoned& input, const MUI& mui);
    static constexpr auto Inject = &GameScreen::Construct;

    LevelProgressBar& ProgressBar() const { return *_progressBar; }
    ::BottomGameScreenPanel& BottomGameScreenPanel() const { return *_bottomGameScreenPanel; }
    const std::vector<Ref<CanvasGroup>>& TopPanels() const { return _topPanels; }

    // "Upgrades": for tutorials, scripts and tests. Throws when no feature brings it.
    ScreenButton& Button(std::string_view name) const;
    const StackButton* SharedPlaceOf(std::string_view button) const; // none: a finger reaches it at once
    void CloseTray();

    // Shows or hides what comes together with the income boost: outfits, perks, the way to the next park.
    void SetButtonsState(bool areShown) const;

    Rect* MoneyTarget() override;
    Rect* GemsTarget() override;
    Rect* TicketsTarget() override;
    Rect* IceCreamTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }
    ::TicketsUI* TicketsUI() override { return _ticketsUI.Get(); }
    CountingBalance* HybridEventBalanceLabel() override;
    Rect& MovablePoint() override { return *_movablePoint; }

    WindowType _windowType() const override { return {"GameScreen"}; }

    void Wake() override;
    void LateUpdate() override;

private:
    ScreenButton* FindButton(std::string_view name) const;
    Tween FadeOut() override;
    void FadeIn() override;
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    std::vector<StackButton*> _places;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(GameScreen, (),
                      (_contentCG, _moneyUI, _gemsUI, _ticketsUI, _progressBar, _bottomGameScreenPanel,
                       _starsUIAnimator, _topPanels, _tray, _tipsController, _movablePoint, _fadeInEase, _fadeOutEase))
