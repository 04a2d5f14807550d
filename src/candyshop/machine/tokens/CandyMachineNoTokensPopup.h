#pragma once
#include "ui/base/Window.h"

class Button;

// There is nothing to play with, and this is where tokens come from.
class CandyMachineNoTokensPopup : public Window {
public:
    using Super = Window;
    Ref<Button> _okButton;

    Button& OkButton() const { return *_okButton; }
    WindowType _windowType() const override { return {"CandyMachineNoTokens"}; }
};
BOOST_DESCRIBE_STRUCT(CandyMachineNoTokensPopup, (), (_okButton))
