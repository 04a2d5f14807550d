#pragma once
#include "ui/base/Window.h"
#include "ui/elements/PopupOpener.h"

class Button;
class GlobalBuffList;
class GlobalBuffMediator;
class Image;
class Label;
class Texts;
class UIRewardedButton;

// Offers the perk that was just bought once more, for an ad.
class GlobalBuffOneMoreLevel : public Window {
public:
    using Super = Window;
    Ref<Image> _picture;
    Ref<Label> _description, _mainLevelText;
    Ref<Label> _currentText, _levelText, _nextText, _nextLevelText; // what it gives, and at which level
    Ref<UIRewardedButton> _adButton;
    Ref<Button> _noThanksButton;
    Ref<CanvasGroup> _noThanksFader; // it comes a little later
    PopupOpener _popupOpener;

    void SetData(GlobalBuffList& buff); // before it opens
    WindowType _windowType() const override { return {"GlobalBuffOneMoreLevel"}; }

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void TakeIt();
    void AnimateClosing();

    friend Container;
    struct Needs {
        GlobalBuffMediator& globalBuffMediator;
        Texts& texts;
    };
    Given<Needs> _needs;
    GlobalBuffList* _buff = nullptr;
};
BOOST_DESCRIBE_STRUCT(GlobalBuffOneMoreLevel, (),
                      (_picture, _description, _mainLevelText, _currentText, _levelText, _nextText, _nextLevelText,
                       _adButton, _noThanksButton, _noThanksFader, _popupOpener))
