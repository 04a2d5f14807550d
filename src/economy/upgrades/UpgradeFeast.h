#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"

class Label;
class Tweens;

// Fills the row of a bought upgrade, behind its picture and its tick. Something moves until the row leaves: what is
// gained lands and beats, and for the greatest a sun rises behind the row.
class UpgradeFeast : public PooledBehaviour {
public:
    Label* _gain = nullptr;     // "x2", in place of what the row says
    Object* _sunrise = nullptr; // behind the row; may be missing
    float _leap = 1;            // times its size that the picture leaps to, out of its frame
    float _shake = 0;           // degrees by which the row quivers as that lands
    float _thud = 0;            // units by which the list gives way

    void Play(const std::string& gain, double seconds); // until the row leaves

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UpgradeFeast, (PooledBehaviour), (_gain, _sunrise, _leap, _shake, _thud))
