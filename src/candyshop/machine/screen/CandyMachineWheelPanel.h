#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"

class Graphic;
class MPool;
class MUI;
class PooledBehaviour;
class Tweens;

// The keys of the wheel that this visit has brought.
class CandyMachineWheelPanel : public Component {
public:
    std::vector<Ref<Graphic>> _wheelKeys; // from left to right; pale until they are won
    TemplateOf<PooledBehaviour> _wheelKeyPrefab;

    void UpdateImmediate(int keyAmount);
    Tween AnimateKey(const Object& from); // to the next free place

private:
    void Show(std::size_t key, bool isThere) const;

    friend Container;
    struct Needs {
        MPool& mPool;
        MUI& mUI;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::size_t _cellPointer = 0; // the next one to fill
};
BOOST_DESCRIBE_STRUCT(CandyMachineWheelPanel, (), (_wheelKeys, _wheelKeyPrefab))
