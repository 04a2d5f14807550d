#pragma once
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class BaseUI;
class Label;
class MResearchCenter;
class MetaInventory;
class Rect;
class ResearchAttemptController;
class ResearchButtons;
class Texts;

// The Think Tank, where Professor Inky thinks of something.
class ResearchScreen : public Window, public IMovablePointOwner {
public:
    using Super = Window;
    Ref<ResearchButtons> _buttons;
    Ref<Rect> _freeButtonRect; // the spot of the button that pays
    Ref<Label> _timerLabel;    // how many are free today, or when the next one is
    Ref<Label> _nothingToFind; // in place of it and of the buttons
    Ref<Rect> _movablePoint;
    Ref<Object> _cross;

    void Construct(MResearchCenter& research);
    static constexpr auto Inject = &ResearchScreen::Construct;

    ResearchButtons& Buttons() const { return *_buttons; }
    void SetTutorialMode(bool isOn); // one way is offered, and after a found idea no further one
    const Rect& FreeButtonRect() const { return *_freeButtonRect; }
    Rect& MovablePoint() override { return *_movablePoint; }
    void CloseByButton() override;
    WindowType _windowType() const override { return {"MetaResearchScreen"}; }

private:
    void SubscribeEvents() override;
    Task<> TellWhenNext();

    friend Container;
    struct Needs {
        BaseUI& baseUI;
        const ResearchAttemptController& researchAttemptController;
        const MetaInventory& metaInventory;
        Texts& texts;
    };
    Given<Needs> _needs;
    bool _isTutorialMode = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(ResearchScreen, (),
                      (_buttons, _freeButtonRect, _timerLabel, _nothingToFind, _movablePoint, _cross))
