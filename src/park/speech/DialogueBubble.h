#pragma once
#include <functional>
#include <string>

#include "core/pool/PooledBehaviour.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Math.h"

class Clock;
class Label;
class MCamera;
class MGame;
class MUI;
class Rect;
class Tweens;

enum class DialogueBubbleType { RandomDialogue = 0, Tutorial = 1, MetaDialogue = 2, Assistant = 3 };

// What somebody says.
struct Dialogue {
    std::string text;
    DialogueBubbleType type = DialogueBubbleType::RandomDialogue;
    int priority = 0; // a speaker is interrupted by what is as important or more
    bool showIcon = false, showOutline = false;
    std::function<void()> onClick = {}; // as soon as a finger is on it
    bool wrap = false;                  // into lines of about equal length
};

// A speech (dialogue) bubble: what a character says over its head. It stays as large however near the park is.
class DialogueBubble : public PooledBehaviour {
public:
    using ListedAs = DialogueBubble;

    Rect* _root = nullptr; // the bubble; the tip of its tail is where this object is
    Label* _text = nullptr;
    Rect* _tail = nullptr;
    Object* _icon = nullptr;
    float _outline = 8; // width of the edge of one that wants to be noticed
    Vec2 _padding{72, 48};
    float _widestText = 560; // longer ones wrap

    int Priority() const { return _priority; }
    DialogueBubbleType Type() const { return _type; }
    bool IsHiding() const { return _isHiding; }

    void Show(const Dialogue& dialogue, Object& over);
    void Hide(std::function<void()> onFinished);

    void OnSight(); // of the marks of the park: nobody else needs to know where it is
    void OnReturnToPool() override;

private:
    void FitText();
    float Outwards() const; // 1 or -1: from the middle of the park to the speaker
    void ReachInwards(float speakerAt);
    void GlideToRoom(Vec2 speakerAt);        // all the time, but for chatter
    void KeepClearOfSides();                 // of buttons there, as they stand now
    float WayUpToRoom(Vec2 speakerAt) const; // units, past what would cover the words or lose its own below them

    friend Container;
    struct Needs {
        MUI& mUI;
        const MCamera& mCamera;
        const MGame& mGame;
        const Clock& clock;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Ref<Object> _speaker;
    int _priority = 0;
    DialogueBubbleType _type = DialogueBubbleType::RandomDialogue;
    bool _isHiding = false;
    float _raisedBy = 0;  // units
    double _raisedAt = 0; // game time
    Vec2 _sides{0};       // units from the screen's middle that it may reach to the left and to the right
    Tween _growing;
    Subscriptions _taps;
};
BOOST_DESCRIBE_STRUCT(DialogueBubble, (PooledBehaviour), (_root, _text, _tail, _icon, _outline, _padding, _widestText))
