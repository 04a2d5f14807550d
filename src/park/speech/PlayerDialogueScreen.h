#pragma once
#include <string>
#include <vector>

#include "ui/base/Window.h"

class Button;
class CanvasGroup;
class Label;
class Rect;

// The player's own character explains something, a text after the other. A tap completes what is being typed, and goes
// on when that is done. Call Initialize, then open it by fade.
class PlayerDialogueScreen : public Window {
public:
    Ref<Button> _clickedBack;       // the whole screen
    Ref<CanvasGroup> _regularFader; // comes with the words, and darkens all that is behind,
    Ref<CanvasGroup> _specialFader; // or all but a strip across the screen
    Ref<Object> _mainRoot;          // comes after the delay
    Ref<Rect> _characterRoot, _bubbleRect;
    Ref<Label> _dialogueLabel, _tapToContinueLabel;
    float _figureFromMiddle = 336; // units
    float _charPrintSpeed = 35;    // letters a second

    Signal<int> PrintedText; // with the number of a text that is complete
    Signal<> DialogueSwitched;
    Signal<> ClickedWhenLocked;

    struct Speech {
        std::vector<std::string> texts;
        float appearDelay = 0;  // seconds
        bool standsLeft = true; // else the character is at the right
        Ref<Object> shows = {}; // a place in the park or a widget that stays bright
        bool darkens = true;    // else somebody else has darkened what is behind
    };
    void Initialize(Speech speech);
    void SetTapLockTo(bool isLocked) { _tapLocked = isLocked; } // while something else is shown between two texts
    void OnClicked();                                           // goes on as by a tap
    void LateUpdate() override;

    WindowType _windowType() const override { return {"PlayerDialogueScreen"}; }

protected:
    void OnOpened() override;
    void FadeIn() override;
    Tween FadeOut() override;

private:
    CanvasGroup& Fader() const;
    void LightUp() const; // what is shown
    void Stand(Vec2 figureAway, Vec2 wordsAway) const;
    void MakeWayFor(const Rect& widget) const;
    void PrintNextDialogue();

    Speech _speech;
    int _currentDialogueIndex = -1;
    bool _tapLocked = true;
    Tween _printingTween;
};
BOOST_DESCRIBE_STRUCT(PlayerDialogueScreen, (),
                      (_clickedBack, _regularFader, _specialFader, _mainRoot, _characterRoot, _bubbleRect,
                       _dialogueLabel, _tapToContinueLabel, _figureFromMiddle, _charPrintSpeed))
