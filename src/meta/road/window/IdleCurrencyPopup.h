#pragma once
#include "ui/base/Window.h"
#include "ui/elements/PopupOpener.h"

class Button;
class GameStats;
class IdleCurrencyBalance;
class IdleCurrencyController;
class Label;
class MAudio;
class Panel;
class Rect;
class Texts;
class UIRewardedButtonWithCustomText;
enum class InvestCoinSource;

// The bucket, close: how full it is and what it brings. It can be emptied once, twice for an ad, or three times for
// gems.
class IdleCurrencyPopup : public Window {
public:
    using Super = Window;
    Ref<Label> _currentIncomeLabel, _nextIncomeLabel; // now, and with the next Big Fish
    Ref<Label> _hardCurrencyPriceLabel, _hardCurrencyDescriptionLabel;
    Ref<Button> _hardCurrencyButton, _collectButton;
    Ref<UIRewardedButtonWithCustomText> _rewardedButton;
    Ref<Panel> _barFilling;
    Ref<Rect> _timeBubble; // over the end of the filling,
    Ref<Label> _timeLabel; // with the time that it took, and each second more
    float _offset = 90;    // units that it keeps from both ends
    Ref<Label> _maxTimeLabel, _savedAmountLabel;
    Ref<Rect> _coins; // they fly from here
    PopupOpener _popupOpener;

    Signal<Vec2> Collected; // from this place on the screen

    WindowType _windowType() const override { return {"IdleCurrencyPopup"}; }
    void CloseByButton() override { ClosePopup(); }

private:
    void OnOpened() override;
    void SubscribeEvents() override;
    void OnClosed() override;
    void UpdateAmount();
    Task<> CountTime();
    void Collect(InvestCoinSource source);
    void ClosePopup();
    float BarPercentage() const;

    friend Container;
    struct Needs {
        IdleCurrencyController& idleCurrencyController;
        const IdleCurrencyBalance& idleCurrencyBalance;
        const GameStats& gameStats;
        MAudio& mAudio;
        Texts& texts;
    };
    Given<Needs> _needs;
    bool _isWorthMore = false; // there is something to double
};
BOOST_DESCRIBE_STRUCT(IdleCurrencyPopup, (),
                      (_currentIncomeLabel, _nextIncomeLabel, _hardCurrencyPriceLabel, _hardCurrencyDescriptionLabel,
                       _hardCurrencyButton, _collectButton, _rewardedButton, _barFilling, _timeBubble, _timeLabel,
                       _offset, _maxTimeLabel, _savedAmountLabel, _coins, _popupOpener))
