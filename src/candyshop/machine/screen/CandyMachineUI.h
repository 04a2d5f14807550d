#pragma once
#include <optional>
#include <vector>

#include "engine/content/Read.h"
#include "ui/base/Window.h"

class Button;
class CandyMachineController;
class CandyMachineQuestPanel;
class CandyMachineWheelPanel;
class CanvasGroup;
class Diorama;
class Image;
class Label;
class MCamera;
class Rect;

// The claw machine, close up: what it asks for, the keys and tokens of the player, and the one button that grabs. The
// super game only changes its colours.
class CandyMachineUI : public Window {
public:
    using Super = Window;
    Ref<Diorama> _machine;
    Ref<Button> _pushButton;
    Ref<Object> _pushedButton; // in its place while the claw is at work
    Ref<CandyMachineQuestPanel> _questPanel;
    Ref<CandyMachineWheelPanel> _wheelPanel;
    std::vector<Ref<Object>> _defaultObjects, _superObjects; // seen only in the one game, or in the other
    std::vector<Ref<CanvasGroup>> _metaParts;                // hidden while the super game is introduced
    std::vector<Ref<Image>> _tokens;
    Ref<Label> _amount;
    Ref<Rect> _room; // what cards and buttons leave free: the machine fills it from foot to sign
    float _leastWidth = 5.6f, _machineHeight = 7.7f; // units of the scene, which are seen whatever the screen is like

    CandyMachineController& Controller() const;
    Button& PushButton() const { return *_pushButton; }
    CandyMachineQuestPanel& QuestPanel() const { return *_questPanel; }
    CandyMachineWheelPanel& WheelPanel() const { return *_wheelPanel; }

    void SwitchView(bool superGame);
    void HideMeta() const;
    void ShowMeta(bool immediate) const;
    void SetButton(bool active) const; // else it stays down
    void UpdateTokens(int amount) const;

    WindowType _windowType() const override { return {"CandyMachineUI"}; }
    void LateUpdate() override;

private:
    void OnOpened() override;
    void OnClosing() override;
    Vec2 OnScreen(Vec3 inMachine) const;

    friend Container;
    struct Needs {
        MCamera& mCamera;
    };
    Given<Needs> _needs;
    bool _isSuper = false;
    Subscription _catches;
    float _distance = 1;      // more than that while the player comes closer
    std::optional<Vec3> _eye; // the camera's place when the room is in the middle of the screen
};
BOOST_DESCRIBE_STRUCT(CandyMachineUI, (),
                      (_machine, _pushButton, _pushedButton, _questPanel, _wheelPanel, _defaultObjects, _superObjects,
                       _metaParts, _tokens, _amount, _room, _leastWidth, _machineHeight))
