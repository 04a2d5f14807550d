/*
 * Declares a foldable quest button whose widgets, widths and punch values are described fields,
 * while its tweens and current states stay private. Its users push content in through the two
 * UpdateVisual overloads and UpdateBar, and listen to OpenClicked. Two states run side by side:
 * the panel state of the quest and the length of the button.
 */
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Object.h"
#include "progression/quests/window/LevelQuestPanelState.h"

class Button;
class CanvasGroup;
class Image;
class Label;
class LockableButton;
class MVibration;
class Panel;
class Rect;
class Tweens;

// None means not yet set: Wake leaves it for Long.
enum class LevelQuestButtonLengthState { None = -1, Short = 0, Long = 1 };
BOOST_DESCRIBE_ENUM(LevelQuestButtonLengthState, None, Short, Long)

struct LengthStateInfo {
    float Width = 0; // units
};
BOOST_DESCRIBE_STRUCT(LengthStateInfo, (), (Width))

struct LevelQuestButtonVisual {
    LevelQuestPanelState State = LevelQuestPanelState::None;
    Object* Visual = nullptr; // shown in that state
};
BOOST_DESCRIBE_STRUCT(LevelQuestButtonVisual, (), (State, Visual))

// The next quest on the main screen. It folds to its picture, and calls for the reward.
class LevelQuestButton : public Component {
public:
    Ref<Object> _view; // all that shows of it
    Ref<Rect> _back;
    Ref<CanvasGroup> _backCG; // what goes when it folds
    Ref<LockableButton> _openLockableButton;
    Ref<Button> _changeLengthButton;
    Ref<Object> _changeLengthIcon;
    Ref<Image> _icon, _secondIcon; // the second one flies up from the first
    Ref<Label> _description;
    Ref<Object> _barTf;
    Ref<Panel> _fillingBar;
    Ref<Label> _amounts; // on the bar
    std::vector<LevelQuestButtonVisual> _visuals;
    // Needs an entry for Short and one for Long, since SetLengthState looks the width up with at,
    // which throws for a missing key.
    std::map<LevelQuestButtonLengthState, LengthStateInfo> _lengthStateInfos;
    float _buttonPunchDur = 0.3f, _barPunchDur = 0.3f;           // seconds
    float _buttonPunchStrength = 0.2f, _barPunchStrength = 0.2f; // by how much they grow

    Signal<> OpenClicked;

    void UpdateVisual(const std::string& picture, const std::string& description);
    // Can be called with the same state again: the visuals are set anew, but the effects start on
    // a change alone.
    void UpdateVisual(LevelQuestPanelState state);
    void UpdateBar(float part, const std::string& amounts);
    void BounceBar();
    void AnimateAppearing(); // the first time
    void SetLengthState(LevelQuestButtonLengthState state);

    void Wake() override;
    void Enable() override;
    void Disable() override;

private:
    void ChooseAnotherState();
    void Celebrate();
    void BounceIcons();
    void Punch();
    void TransformToLong();

    friend Container;
    struct Needs {
        Tweens& tweens;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    // None differs from Long, so the first call in Wake passes the check for an unchanged state
    // and sets the width.
    LevelQuestButtonLengthState _currentState = LevelQuestButtonLengthState::None;
    LevelQuestPanelState _state = LevelQuestPanelState::None;
    // Kept so that a new fold or a new panel state can end the one before it.
    Tween _transformationTween, _iconBounceTween;
    Subscriptions _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(LevelQuestButton, (),
                      (_view, _back, _backCG, _openLockableButton, _changeLengthButton, _changeLengthIcon, _icon,
                       _secondIcon, _description, _barTf, _fillingBar, _amounts, _visuals, _lengthStateInfos,
                       _buttonPunchDur, _barPunchDur, _buttonPunchStrength, _barPunchStrength))
