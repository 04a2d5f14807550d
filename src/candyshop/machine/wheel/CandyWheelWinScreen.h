#pragma once
#include <vector>

#include "engine/content/Names.h"
#include "engine/content/Read.h"
#include "ui/base/Window.h"

class Button;
class Label;
class MAudio;
class Random;

// Tells whether the wheel has won the super game. Its parts come one after the other, each by its Entrance.
class CandyWheelWinScreen : public Window {
public:
    using Super = Window;
    std::vector<Ref<Object>> _winStateObjects, _failStateObjects;
    Ref<Label> _bubbleText;
    std::vector<Term> _winStrings, _loseStrings; // one of them is said
    Ref<Button> _playButton, _checkButton;       // won, lost

    Signal<> Answered; // the player goes on

    void SwitchState(bool win);

    WindowType _windowType() const override { return {"CandyWheelWinScreen"}; }
    void Wake() override;

private:
    void OnOpened() override;
    void FadeIn() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        Random& random;
        MAudio& mAudio;
    };
    Given<Needs> _needs;
    bool _isWinScreen = false;
};
BOOST_DESCRIBE_STRUCT(CandyWheelWinScreen, (),
                      (_winStateObjects, _failStateObjects, _bubbleText, _winStrings, _loseStrings, _playButton,
                       _checkButton))
