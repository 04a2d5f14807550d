#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/motion/ShownMotion.h"

class CandyItem;
class MPool;
class Tweens;

// The claw's fingers, on its head: they open over the sweets, close round what is caught, and let it swing on the way
// up. All of it is there only to be seen.
class ClawFingers final : public Component, public ShownMotion {
public:
    std::vector<Ref<Object>> _joints;
    Ref<Object> _bunch; // what is caught hangs from it
    TemplateOf<PooledBehaviour> _caught;

    void Open();
    void Grip();
    void Hold(const CandyItem& item);                 // it has come up to the head
    void Lift();                                      // the head rises
    void LetGo();                                     // of one after the other
    bool IsStraining() const { return _isStraining; } // from the grip until it rises
    void Disable() override;
    void Show(double time) override;

private:
    void Bend(float degrees, double seconds) const; // outwards
    void Swing(float to, double seconds);

    friend Container;
    struct Needs {
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Ref<PooledBehaviour>> _held;
    bool _isStraining = false;
    float _swing = 0; // 0 to 1: how far
};
BOOST_DESCRIBE_STRUCT(ClawFingers, (), (_joints, _bunch, _caught))
