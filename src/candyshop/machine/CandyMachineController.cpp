/*
 * Fills the machine's box from a layout, sways the claw while idle and carries out a grab as one
 * timed coroutine. Digging stops the sway, so the carriage stands still while the arm is measured,
 * lowered and raised. The arm moves by its scale alone, and Update keeps the head at its end.
 * Sweets within reach fly up one by one and go back to the pool, while the coroutine returns their
 * types. The waits in the coroutine are matched to the lengths of the tweens, so change them
 * together.
 */
#include "candyshop/machine/CandyMachineController.h"

#include <algorithm>

#include "candyshop/machine/CandyMachineLayoutConfig.h"
#include "candyshop/machine/ClawFingers.h"
#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Numbers.h"
#include "engine/world/particles/ParticleSystem.h"
#include "engine/world/physics/Body.h"
#include "engine/world/physics/BodyBox.h"

static const ContentKind<CandyMachineController> candyMachineControllerKind;

static constexpr float ShortestArm = 0.5f;          // shares of its full length
static constexpr double SecondsAnItem = 0.1;        // from one that is sucked in to the next
static constexpr double ShownFor = 0.5;             // seconds at the end of a grab
static constexpr float HalfWidth = 1, Depth = 1.5f; // of the room in which sweets appear

void CandyMachineController::Start() { SetIdle(); }

void CandyMachineController::SetIdle() {
    candyHand.SetParticlesState(false);
    candyState.Set(CandyState::Idle);
}

void CandyMachineController::GenerateLayout(const CandyMachineLayoutConfig& config) {
    for (const Ref<CandyItem>& item : _generatedItems)
        if (item) item->ReturnToPool();
    _generatedItems.clear();

    Random& random = _needs->random;
    for (const auto& floor : config.floorSetup) {
        for (int i = 0; i < floor.count; ++i) {
            const float x = random.Range("CandyPlace", -HalfWidth, HalfWidth);
            // The shares are taken of Depth: from 0.5 to 1 gives heights of 0.75 to 1.5, before
            // the 0.1 added below.
            const float y =
                random.Range("CandyPlace", floor.percentPenitrationFrom * Depth, floor.percentPenitrationTo * Depth);
            const Vec3 turn(0, 0, random.Range("CandyTurn", 0, 360));
            CandyItem& item = _needs->mPool.Get(
                _itemPrefabs.at(floor.candyItemType),
                {.parent = &_floor->Owner(), .localPosition = Vec3(x, y + 0.1f, 0), .localRotation = Turned(turn)});
            // A sweet that was swallowed earlier went back to the pool with its collider off.
            item.SwitchCollider(true);
            _generatedItems.push_back(item);
        }
    }
}

void CandyMachineController::Settle() const {
    static constexpr double Long = 1.2; // seconds: from here on they hardly move
    _floor->Pass(Long);
}

void CandyMachineController::Update() {
    if (candyState.Get() == CandyState::Idle) Sway();
    // Needed during a grab too, since the arm's scale is then being tweened.
    candyHand.UpdateHead();
}

void CandyMachineController::Sway() {
    CandyHand& claw = candyHand;
    // Grows only while idle, so after a grab the claw sways on from where it stopped, without a
    // jump.
    claw.flyDelta += _needs->clock.DeltaTime();
    const float x = Map(claw.flyDelta * claw.flowSpeed) * claw.xOffset;
    claw.hand->SetLocalPosition({x, claw.fullLength + claw.yOffset, 0});
    const float angle = claw.verticalAmplitude * std::sin(claw.flyDelta * claw.verticalSpeed);
    claw.hand->SetLocalRotation(Turned({angle, -angle, 0}));
    claw.head->SetLocalRotation(Turned({0, 0, angle}));
}

// Keeps the fraction alone, so that the curve repeats: 2.25 reads it at 0.25.
float CandyMachineController::Map(float t) const { return _movementFunction.At(t - std::floor(t)); }

// A grab takes 3.7 seconds and 0.1 more for each sweet: 4 seconds for three of them.
Task<std::vector<CandyItemType>> CandyMachineController::SuckTaskAsync() {
    candyState.Set(CandyState::Digging);
    // Measured after the state has changed; a claw still swaying would come down somewhere else
    // than where it looked.
    const float length = ArmLengthToItems();
    co_await Seconds{0.1};
    _fingers->Open();
    AnimateHandLength(length, 0.7);
    // Outlasts the 0.7 seconds of the arm's way down, so the fingers close when it has arrived.
    co_await Seconds{0.75};
    _fingers->Grip();
    co_await Seconds{0.25};

    candyHand.SetParticlesState(true);
    std::vector<CandyItemType> grabbed;
    for (CandyItem* item : FindItemsAtHead()) {
        // The size is read before the sweet is added, so the delays run 0, 0.1, 0.2 and so on.
        FlyIntoHead(*item, SecondsAnItem * static_cast<double>(grabbed.size()));
        grabbed.push_back(item->Type());
    }
    // A flight lasts 0.3 seconds. With three sweets the last one lands after 0.5, and the wait is
    // 0.9, so the particles stop after it.
    co_await Seconds{SecondsAnItem * static_cast<double>(grabbed.size()) + 0.6};

    candyHand.SetParticlesState(false);
    co_await Seconds{0.5};
    AnimateHandLength(ShortestArm, 1.4);
    _fingers->Lift();
    // The arm needs 1.4 seconds to rise. The catch is announced after 1, and the remaining half
    // second lets the arm finish before the sway starts again.
    co_await Seconds{1.5 - ShownFor};
    CatchIsShown.Raise(grabbed);
    _fingers->LetGo();
    co_await Seconds{ShownFor};
    SetIdle();
    co_return grabbed;
}

// As long as it takes to reach what lies below; down to the bottom, where that is far.
float CandyMachineController::ArmLengthToItems() const {
    static constexpr float Range = 10, Radius = 0.1f, Nearest = 1.95f, Farthest = 3.65f;
    // The cast works in the floor's own space, so the arm's position is converted first. The
    // result is a share of the full length, used as the arm's scale: a distance of 1.95 gives 0.5,
    // 2.8 gives 0.75 and 3.65 gives 1.
    const Vec3 arm = _floor->Owner().ToLocal(candyHand.arm->Position());
    const float distance = _floor->CastBall(arm, arm - Vec3(0, Range, 0), Radius).distance;
    return Remap(distance, Nearest, Farthest, ShortestArm, 1);
}

Tween CandyMachineController::AnimateHandLength(float to, double seconds) const {
    return _needs->tweens.Scale(*candyHand.arm, {1, to, 1}, seconds).With(_movementEase);
}

std::vector<CandyItem*> CandyMachineController::FindItemsAtHead() const {
    // The offset of the area is added in the floor's axes, so the box does not turn with the head.
    const Vec3 head = _floor->Owner().ToLocal(candyHand.head->Position());
    std::vector<CandyItem*> items;
    for (Body* body : _floor->FindWithin(head + candyHand.suckArea.centre, candyHand.suckArea.half))
        items.push_back(body->Owner().Find<CandyItem>());
    // Sweets at heights 0.4, 1.1 and 0.8 leave in the order 1.1, 0.8, 0.4, and the grab's result
    // keeps that order.
    std::ranges::sort(items, std::greater(), [](const CandyItem* item) { return item->Owner().LocalPosition().y; });
    return items;
}

void CandyMachineController::FlyIntoHead(CandyItem& item, double delay) {
    // Read once for the whole flight, which is right as long as the arm stays down until the last
    // sweet has landed.
    const Vec3 head = candyHand.head->Position();
    Tweens& tweens = _needs->tweens;
    tweens.InOrder()
        .Append(tweens.MoveInWorld(item.Owner(), head - Vec3(0, 0.25f, 0), 0.22).With(Ease::Linear))
        .Append(tweens.MoveInWorld(item.Owner(), head, 0.08).With(Ease::Linear))
        .With(Ease::InSine)
        .After(delay)
        .OnStart([&item] { item.SwitchCollider(false); })
        .Then([this, &item] {
            // Hold copies the look of the sweet, so it has to come before the return to the pool.
            // Listeners to ItemSwallowed are called after that return.
            _fingers->Hold(item);
            item.ReturnToPool();
            ItemSwallowed.Raise(item);
        })
        .On(item);
}
