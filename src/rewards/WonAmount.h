#pragma once
#include "core/pool/PooledBehaviour.h"

class Label;
class Rect;
class Tweens;

// "+5": what flies to a counter. It pops up beside that, until all has landed.
class WonAmount : public PooledBehaviour {
public:
    Label* _label = nullptr;
    float _gap = 50;     // units from the counter
    float _widest = 200; // units: the text shrinks to that

    void Show(const std::string& text, const Rect& counter, double from, double until); // seconds from now

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(WonAmount, (PooledBehaviour), (_label, _gap, _widest))
