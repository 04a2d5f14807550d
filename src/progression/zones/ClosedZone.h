#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class InputZoned;
class MGame;
class MUI;
class Texts;

// The sign of a zone that isn't open yet. Wherever the player taps the zone, it says what it brings, and when.
class ClosedZone : public Component {
public:
    int _number = 0; // the star level that opens it, as the sign has it

    void Enable() override;
    void Disable() override { _tapped.Clear(); }

private:
    void CoverZone();
    bool ClosePooledWindows() const; // whether any was open
    void SayWhatItBrings(Vec2 onScreen) const;

    friend Container;
    struct Needs {
        const MGame& mGame;
        MUI& mUI;
        const InputZoned& input;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _tapped;
};
BOOST_DESCRIBE_STRUCT(ClosedZone, (), (_number))
