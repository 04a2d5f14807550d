#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"

class Label;

// Fills the row of a bought upgrade that makes something many times better, behind its picture and its tick.
class UpgradeFeast : public PooledBehaviour {
public:
    Label* _gain = nullptr;             // "x1000", in place of what the row says
    TemplateOf<PooledBehaviour> _coins; // burst out of that, and fall in front of the row; stands on its lower edge
    float _leap = 1;                    // times its size that the picture leaps to, out of its frame
    float _shake = 0;                   // degrees by which the row quivers as that lands
};
BOOST_DESCRIBE_STRUCT(UpgradeFeast, (PooledBehaviour), (_gain, _coins, _leap, _shake))
