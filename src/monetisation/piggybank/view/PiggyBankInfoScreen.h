#pragma once
#include "ui/base/Window.h"

class Button;
class Label;
class MUI;
class Texts;

// Explains how gems come into the piggy bank, and out of it.
class PiggyBankInfoScreen : public Window {
public:
    using Super = Window;
    Ref<Label> _addWorkerText; // an upgrade, for example
    Ref<Button> _closeBack;

    WindowType _windowType() const override { return {"PiggyInfoScreen"}; }

private:
    void SubscribeEvents() override;

    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(PiggyBankInfoScreen, (), (_addWorkerText, _closeBack))

// Opens it.
class PiggyInfoButton : public Component {
public:
    void Enable() override;
    void Disable() override { _openedDisposable.Clear(); }

private:
    friend Container;
    struct Needs {
        MUI& mUI;
    };
    Given<Needs> _needs;
    Subscriptions _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(PiggyInfoButton, (), ())
