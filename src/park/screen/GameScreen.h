#pragma once
#include <vector>

#include "engine/motion/Ease.h"
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/Window.h"

class BottomGameScreenPanel;
class CanvasGroup;
class InputZoned;
class MUI;
class GemsUI;
class LevelProgressBar;
class MoneyUI;
class StarsUIAnimator;
class TicketsUI;

// The main screen: what stays over the park while it is played. Its parts are reached by those who point at them.
class GameScreen : public Window, public IAnimatorTarget {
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
    BezierEase _fadeInEase = BezierEase::InSine, _fadeOutEase = BezierEase::OutSine;

    void Construct(InputZoned& input, const MUI& mui);
    static constexpr auto Inject = &GameScreen::Construct;

    LevelProgressBar& ProgressBar() const { return *_progressBar; }
    ::BottomGameScreenPanel& BottomGameScreenPanel() const { return *_bottomGameScreenPanel; }
    const std::vector<Ref<CanvasGroup>>& TopPanels() const { return _topPanels; }

    Rect* MoneyTarget() override;
    Rect* GemsTarget() override;
    Rect* TicketsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }
    ::TicketsUI* TicketsUI() override { return _ticketsUI.Get(); }

    WindowType _windowType() const override { return WindowType::GameScreen; }

private:
    Tween FadeOut() override;
    void FadeIn() override;
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
};
BOOST_DESCRIBE_STRUCT(GameScreen, (),
                      (_contentCG, _moneyUI, _gemsUI, _ticketsUI, _progressBar, _bottomGameScreenPanel,
                       _starsUIAnimator, _topPanels, _fadeInEase, _fadeOutEase))
