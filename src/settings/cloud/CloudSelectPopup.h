#pragma once
#include "ui/base/Window.h"

class Button;
class GameConfig;
class GameStats;
class Image;
class Label;
class Texts;

// Solves the conflict of two devices: the copy in the cloud and the saves of this device come from different runs.
// Which one goes on? There is no other way out.
class CloudSelectPopup : public Window {
public:
    using Super = Window;
    Ref<Button> _cloudButton, _localButton;
    Ref<Label> _cloudTime, _cloudLevel, _localLevel;
    Ref<Image> _cloudPark, _localPark;

    Signal<bool> Finished; // true: the copy in the cloud

    void Init(const std::string& date, int level); // of the copy: a moment as saves have it, and its park, from 0
    void CloseByButton() override {}
    WindowType _windowType() const override { return {"CloudSelectSuggestPopup"}; }

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void ShowPark(int level, Label& name, Image& picture) const;
    void Choose(bool cloud);

    friend Container;
    struct Needs {
        Texts& texts;
        const Clock& clock;
        const GameStats& gameStats;
        const GameConfig& gameConfig;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CloudSelectPopup, (),
                      (_cloudButton, _localButton, _cloudTime, _cloudLevel, _localLevel, _cloudPark, _localPark))
