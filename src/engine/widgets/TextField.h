#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"

class Application;
class Button;
class Label;
class WidgetArt;

// A text input, for the keyboard: takes what is typed while it can be seen, or, with a button, from the tap on that
// until the next or until it is confirmed. An empty one shows its hint.
class TextField : public Component {
public:
    Ref<Label> _label, _hint;
    int _mostLetters = 24;
    Ref<Button> _typingButton;
    Ref<Object> _typingView; // shown while it listens

    Signal<> Confirmed;          // by the keyboard
    Signal<std::string> Changed; // typed, not set

    void Enable() override;
    void Disable() override;

    const std::string& Text() const { return _text; }
    void SetText(std::string text);
    bool IsListening() const { return _isListening; } // to the keyboard

private:
    void Type(const std::string& typed);
    void Listen(bool on);

    friend Container;
    struct Needs {
        Application& application;
        WidgetArt& widgetArt;
    };
    Given<Needs> _needs;
    std::string _text;
    bool _isListening = false;
    Subscriptions _typing, _taps;
};
BOOST_DESCRIBE_STRUCT(TextField, (), (_label, _hint, _mostLetters, _typingButton, _typingView))
