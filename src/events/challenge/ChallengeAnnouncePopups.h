#pragma once
#include "events/announcing/ActiveAnnouncePopup.h"
#include "events/announcing/EndAnnouncePopup.h"

class MChallengeEvent;
class MVibration;
class Rect;
class SparkleBurst;
class Texts;

// The challenge has begun: what it asks for bursts out from behind the cup, then the button comes.
class ChallengeActiveAnnouncePopup : public ActiveAnnouncePopup {
public:
    using Super = ActiveAnnouncePopup;

    std::vector<Ref<Rect>> _cards; // those on the left come first
    Ref<Object> _cup;
    Ref<SparkleBurst> _sparkles;
    double _burstsAfter = 0.45, _buttonAfter = 0.9; // seconds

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
};
BOOST_DESCRIBE_STRUCT(ChallengeActiveAnnouncePopup, (ActiveAnnouncePopup),
                      (_cards, _cup, _sparkles, _burstsAfter, _buttonAfter))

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
