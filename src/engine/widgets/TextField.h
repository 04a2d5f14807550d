#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Application;
class Label;

// Takes what is typed while it can be seen. An empty one shows its hint.
class TextField : public Component {
public:
    Ref<Label> _label, _hint;
    int _most = 24; // letters

    void Enable() override;
    void Disable() override { _typing.Clear(); }

    const std::string& Text() const { return _text; }
    void SetText(std::string text);

private:
    void Type(const std::string& typed);

    friend Container;
    struct Needs {
        Application& application;
    };
    Given<Needs> _needs;
    std::string _text;
    Subscriptions _typing;
};
BOOST_DESCRIBE_STRUCT(TextField, (), (_label, _hint, _most))
