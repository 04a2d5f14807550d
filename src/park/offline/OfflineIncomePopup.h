#pragma once
#include "park/offline/OfflineIncomePopupData.h"
#include "ui/base/Window.h"
#include "ui/elements/PopupOpener.h"

class Button;
class Label;
class Panel;
class Rect;
class Texts;
class UIRewardedButtonWithCustomText;

// "While you were away": offers what the park earned, or twice as much for an ad.
class OfflineIncomePopup : public Window {
public:
    using Super = Window;
    Ref<Panel> _progressBar; // the time that counted, of the most that can
    Ref<Label> _timeText, _moneyText;
    Ref<Object> _unitsHint;  // shown once letters follow T
    Ref<Label> _collectText; // on the button that closes
    Ref<Button> _closeButton, _backButton;
    Ref<UIRewardedButtonWithCustomText> _getExtraButton; // gives twice as much
    PopupOpener _popupOpener;
    Ref<Rect> _moneyIcon; // the coins fly from here

    Signal<int, const Object*> Taken; // so many times the money, from there; the popup closes a little later

    void SetData(const OfflineIncomePopupData& data);
    WindowType _windowType() const override { return {"OfflineIncomePopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"OfflineScreen", 35}}; }

private:
    void OnOpened() override;
    void GetReward() { Take(2); }
    void CloseWindow();
    void Take(int times);
    void SetUsable(bool on);

    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
    double _money = 0;
};
BOOST_DESCRIBE_STRUCT(OfflineIncomePopup, (),
                      (_progressBar, _timeText, _moneyText, _unitsHint, _collectText, _closeButton, _backButton,
                       _getExtraButton, _popupOpener, _moneyIcon))
