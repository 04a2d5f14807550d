#pragma once
#include <boost/describe.hpp>
#include <string>

#include "core/texts/Texts.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

// One language in the list.
class LanguageButton : public Component {
public:
    std::string _languageCode; // "de"
    Ref<Object> _checkmark;
    Ref<Label> _name;

    Signal<std::string> Clicked;

    void Wake() override {
        const auto name = _needs->texts.Languages().find(_languageCode);
        _name->SetText(name == _needs->texts.Languages().end() ? _languageCode : name->second);
        _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { Clicked.Raise(_languageCode); }));
    }
    const std::string& LanguageCode() const { return _languageCode; }
    void SetActive(const std::string& langCode) { _checkmark->SetActive(langCode == _languageCode); }

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LanguageButton, (), (_languageCode, _checkmark, _name))
