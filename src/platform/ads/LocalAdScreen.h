#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/content/Names.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/widgets/drawing/Icon.h"
#include "engine/widgets/drawing/Tone.h"

class Button;
class Clock;
class Image;
class Label;
class Object;
class Panel;
class Tweens;

// What a local ad praises.
struct LocalAdTopic {
    PictureName picture;
    Term words;
    Gradient ground;
};
BOOST_DESCRIBE_STRUCT(LocalAdTopic, (), (picture, words, ground))

// The picture of a local ad. Whoever closes it too early gets nothing for it.
class LocalAdScreen : public Component {
public:
    float _duration = 5;   // seconds, also while the game's time stands still
    float _lingerTime = 0; // seconds that it says at its end that the reward is there; then it closes by itself
    std::vector<LocalAdTopic> _topics;
    Ref<Image> _picture;
    Ref<Label> _words;
    Ref<Panel> _ground;
    Ref<Panel> _progress;
    Ref<Object> _countdown;
    Ref<Label> _secondsLeft; // in it
    Ref<Button> _reward;     // shown once it is earned
    Ref<Button> _closeButton;

    void Enable() override;
    void Update() override;
    bool IsSeen() const { return _isSeen; } // to its end
    bool IsClosed() const { return _isClosed; }
    void Praise(std::size_t turn); // one of its topics after the other

    // A finger on its way to a page that closes by itself means that, not what lies behind.
    Task<> GoAway();

private:
    friend Container;
    struct Needs {
        const Clock& clock;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    double _began = 0;
    bool _isSeen = false, _isClosed = false;
    bool _isTapped = false; // to close it
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LocalAdScreen, (),
                      (_duration, _lingerTime, _topics, _picture, _words, _ground, _progress, _countdown, _secondsLeft,
                       _reward, _closeButton))
