#pragma once
#include "events/announcing/ActiveAnnouncePopup.h"
#include "events/announcing/EndAnnouncePopup.h"

class MChallengeEvent;
class MVibration;
class Rect;
class SparkleBurst;
class Texts;

// The challenge has begun: an arrow hits its target, and what it asks for bursts out from behind that.
class ChallengeActiveAnnouncePopup : public ActiveAnnouncePopup {
public:
    using Super = ActiveAnnouncePopup;

    std::vector<Ref<Rect>> _cards; // those on the left come first
    Ref<Rect> _arrow;
    Vec2 _arrowStartPos{0}; // it flies from there into the middle of this
    Ref<Object> _target;
    Ref<SparkleBurst> _particle;

    WindowType _windowType() const override { return {"ChallengeActiveAnnouncePopup"}; }
    void Wake() override;

private:
    void ShowWords(Label& words) const override;
    void FadeIn() override;
    void Burst();

    friend Container;
    struct Needs {
        MVibration& mVibration;
        MChallengeEvent& mChallengeEvent;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::vector<Vec2> _cardPositions;
    Vec2 _arrowPosition{0};
};
BOOST_DESCRIBE_STRUCT(ChallengeActiveAnnouncePopup, (ActiveAnnouncePopup),
                      (_cards, _arrow, _arrowStartPos, _target, _particle))

// It is over.
class ChallengeEndAnnouncePopup : public EndAnnouncePopup {
public:
    using Super = EndAnnouncePopup;
    WindowType _windowType() const override { return {"ChallengeEndAnnouncePopup"}; }

private:
    void OnOpened() override;

    friend Container;
    struct Needs {
        MChallengeEvent& mChallengeEvent;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(ChallengeEndAnnouncePopup, (EndAnnouncePopup), ())
