#pragma once
#include <boost/describe.hpp>
#include <map>
#include <vector>

#include "candyshop/machine/CandyHand.h"
#include "candyshop/machine/CandyItem.h"
#include "engine/content/Templates.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Reactive.h"

class BodyBox;
class ClawFingers;
class Clock;
class MPool;
class Random;
class Tweens;
struct CandyMachineLayoutConfig;

enum class CandyState { Idle = 0, Digging = 1 };

// The claw machine's mini-game: fills its box with sweets, lets the claw sway over them, and grabs. Who plays decides
// when.
class CandyMachineController final : public Component {
public:
    CandyHand candyHand;
    Curve _movementFunction; // how it sways: from 0 to 1 there and back
    BezierEase _movementEase = BezierEase::InOutCubic;
    BodyBox* _floor = nullptr;
    ClawFingers* _fingers = nullptr;
    std::map<CandyItemType, TemplateOf<CandyItem>> _itemPrefabs;

    Reactive<CandyState> candyState{CandyState::Idle};
    Signal<CandyItem> ItemSwallowed;                 // one has reached the head
    Signal<std::vector<CandyItemType>> CatchIsShown; // the claw is up with it, and the grab about to end

    void GenerateLayout(const CandyMachineLayoutConfig& config); // in place of what lies there
    void Settle() const;                                         // as if all of it lay there for long
    Task<std::vector<CandyItemType>> SuckTaskAsync();            // one grab: what it brought, the highest first

    void Start() override;
    void Update() override;

private:
    void SetIdle();
    void Sway();
    float Map(float t) const;
    float ArmLengthToItems() const;
    Tween AnimateHandLength(float to, double seconds) const;
    std::vector<CandyItem*> FindItemsAtHead() const;
    void FlyIntoHead(CandyItem& item, double delay);

    friend Container;
    struct Needs {
        MPool& mPool;
        Tweens& tweens;
        Random& random;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::vector<Ref<CandyItem>> _generatedItems;
};
BOOST_DESCRIBE_STRUCT(CandyMachineController, (),
                      (candyHand, _movementFunction, _movementEase, _floor, _fingers, _itemPrefabs))
