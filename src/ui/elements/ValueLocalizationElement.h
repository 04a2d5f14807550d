#pragma once
#include <boost/describe.hpp>

#include "engine/content/Names.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Texts;

// A translated text with a set number in it: the label beside this shows the text, with the number in place of "{0}".
class ValueLocalizationElement : public Component {
public:
    Term _key;      // of the text
    int _value = 0; // the number

    void Wake() override;

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(ValueLocalizationElement, (), (_key, _value))
