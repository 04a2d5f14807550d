#pragma once
#include "core/pool/PooledBehaviour.h"

class Label;
class Rect;
class Tweens;

// "+5": what has just landed in a counter. It pops up beside that, and goes into it as its number begins to rise.
class WonAmount : public PooledBehaviour {
public:
    Label* _label = nullptr;
    float _gap = 50;     // units from the counter
    float _widest = 200; // units: the text shrinks to that

    void Show(const std::string& text, const Rect& counter, double seconds);

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(WonAmount, (PooledBehaviour), (_label, _gap, _widest))
