/*
 * Animates one guest, from being served to the last bite, or cheering for another. PlayReaction
 * puts the whole meal on a single timeline: the ice cream is stacked on the counter, flies to the
 * hand and shrinks with each bite, while Served, Received and Eaten tell listeners how far it is.
 * Both animations start from and return to the pose that Enable stores, and Disable cuts them
 * short and restores that pose.
 */
#include "events/icecream/stand/IceCreamSceneCharacter.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Figure.h"

static const ContentKind<IceCreamSceneCharacter> iceCreamSceneCharacterKind;

void IceCreamSceneCharacter::Enable() {
    auto& animator = *Owner().Find<Animator>();
    animator.Set("IdleRandom", static_cast<float>(_randomValue));
    animator.Play("Idle");
    // The pose is stored before anything moves the guest. Later turns, hops and Disable lead back
    // to it.
    _stands = Owner().LocalRotation();
    _place = Owner().LocalPosition();
    // Only the first Enable can tell the hand this way, since serving gives the ice cream other
    // parents.
    if (!_hand) _hand = _iceCream->Parent();
}

// No two guests are as quick. Who eats turns round, so that one sees the face.
void IceCreamSceneCharacter::PlayReaction() {
    static constexpr const char* Rule = "IceCreamGuests";
    Tweens& tweens = _needs->tweens;
    Object &iceCream = *_iceCream, &guest = Owner();
    // A cheer still running would turn the guest at the same time as the meal does.
    _cheer.Kill();
    const double delay = static_cast<double>(_needs->random.Range(Rule, 0, _mostDelay));
    const float speed = _needs->random.Range(Rule, 0.9f, 1.15f);
    // The speed also goes to the animator, so the tweens keep pace with the clip: 0.9 seconds last
    // 1 second at speed 0.9 and about 0.78 at 1.15.
    const auto lasts = [speed](float seconds) { return static_cast<double>(seconds / speed); };
    guest.Find<Animator>()->Set("IceMultiplier", speed);

    const Sequence run = tweens.InOrder();
    run.Pause(delay)
        .Call([this] { StartAnimation(); })
        .Append(tweens.Value(0, 1, lasts(_dur), [this](float done) { HandOver(done); }))
        .Join(tweens.Turn(guest, Turned(Vec3(0, 180, 0)), lasts(_dur)).With(Ease::InCubic))
        .Call([this] { Receive(); })
        .Append(tweens.Turn(iceCream, Turned(_endRot), lasts(_dur1)).With(Ease::InOutSine));
    StackParts(run, delay);
    Hop(run, delay + lasts(_dur));
    for (std::size_t i = 0; i < _bites.size(); ++i) {
        // With three bites, two thirds, one third and then nothing is left: from a scale of 0.7 to
        // about 0.47, 0.23 and 0.
        const float left = 1 - static_cast<float>(i + 1) / static_cast<float>(_bites.size());
        run.Insert(delay + lasts(_dur + _bites[i]),
                   tweens.Scale(iceCream, Vec3(_iceCreamScale * left), 0.12).With(Ease::OutQuad));
    }
    run.Call([this] { Eaten.Raise(); })
        .Pause(0.9)
        .Join(tweens.Turn(guest, _stands, 0.9).With(Ease::InOutQuad))
        .Call([this] { Owner().Find<Figure>()->Wear("Mood", {}); })
        .On(*this);
    // From here on IsBusy answers for this run. PlayReaction does not check it itself, so the
    // caller has to.
    _run = run;
}

// Its face stays in sight. They begin one after the other.
void IceCreamSceneCharacter::CheerFor(const Object& other) {
    if (IsBusy() || _cheer.IsPlaying()) return;
    // The fixed -2.5 in z bends the look away from the other guest. For one standing 3 to the side
    // at the same depth, the way is (3, 0, -2.5).
    const Vec3 way = other.LocalPosition() - Owner().LocalPosition() + Vec3(0, 0, -2.5f);
    Tweens& tweens = _needs->tweens;
    _cheer = tweens.InOrder()
                 .Pause(0.12 * _randomValue)
                 .Call([this] {
                     Owner().Find<Animator>()->Play("Cheering");
                     Owner().Find<Figure>()->Wear("Mood", _delight);
                 })
                 .Append(tweens.Turn(Owner(), LookingAlong(way), 0.25).With(Ease::OutQuad))
                 .Pause(1.5)
                 .Call([this] { Owner().Find<Figure>()->Wear("Mood", {}); })
                 .Append(tweens.Turn(Owner(), _stands, 0.5).With(Ease::InOutQuad))
                 .On(*this);
}

void IceCreamSceneCharacter::PlaceOnCounter() const {
    _iceCream->SetParent(*_spawnPoint, false);
    _iceCream->SetLocalPosition(Vec3(0));
    // Flight, turning and bites have left their marks on the ice cream, so place, rotation and
    // scale are all set anew.
    _iceCream->SetLocalRotation(Quat(1, 0, 0, 0));
    _iceCream->SetLocalScale(Vec3(_counterScale));
    // StackParts switches the parts on one by one as they fall.
    for (const auto& part : _iceCream->Children()) part->SetActive(false);
    _iceCream->SetActive(true);
}

// One part falls on the other, and squashes what is there. The first scoop comes in its cone.
void IceCreamSceneCharacter::StackParts(const Sequence& run, double from) const {
    static constexpr double Next = 0.12, Fall = 0.12, Squash = 0.12; // seconds
    static constexpr Vec3 Above(0, 1.6f, 0);
    Tweens& tweens = _needs->tweens;
    const auto& parts = _iceCream->Children();
    for (std::size_t i = 0; i < parts.size(); ++i) {
        Object& part = *parts[i];
        // Parts 0 and 1 fall together at once, part 2 after 0.12 seconds and part 3 after 0.24.
        const double at = from + Next * std::max(static_cast<double>(i) - 1, 0.);
        run.CallAt(at, [&part] { part.SetActive(true); });
        run.Insert(at, tweens.Move(part, Vec3(0), Fall).From(Above).With(Ease::InQuad));
        // Nothing lies below the first part that could be squashed.
        if (i == 0) continue;
        run.Insert(at + Fall, tweens.PunchScale(*_iceCream, Vec3(0.14f, -0.2f, 0.14f) * _counterScale, Squash, 2));
    }
}

// For joy, twice.
void IceCreamSceneCharacter::Hop(const Sequence& run, double from) const {
    static constexpr double Half = 0.13; // seconds
    static constexpr float Height = 0.42f;
    Tweens& tweens = _needs->tweens;
    for (int i = 0; i < 4; ++i) {
        const bool isUp = i % 2 == 0;
        // Height is counted from the stored place, not the present one, so the fourth half hop
        // ends exactly where the guest stood.
        run.Insert(from + Half * i, tweens.Move(Owner(), Axis::Y, _place.y + (isUp ? Height : 0), Half)
                                        .With(isUp ? Ease::OutQuad : Ease::InQuad));
    }
}

// Over its head and behind it: the face stays in sight.
void IceCreamSceneCharacter::HandOver(float done) const {
    static constexpr Vec3 Over(0, 1.5f, 1);
    // Until done reaches _stacking, flown is 0 and the ice cream stays on the counter. With 0.6, a
    // done of 0.8 means half of the flight.
    const float flown = std::max(done - _stacking, 0.f) / (1 - _stacking), left = 1 - flown;
    if (flown == 0) return;
    // The world pose is kept as the parent changes, so the ice cream does not jump. From then on
    // the rotation below is relative to the hand.
    if (_iceCream->Parent() != _hand) _iceCream->SetParent(*_hand, true);
    const float near = 1 - left * left;
    // The arc is 0 at both ends and full in the middle: at flown 0.5 the factor is 1 and near is
    // already 0.75.
    _iceCream->SetPosition(glm::mix(_spawnPoint->Position(), _hand->Position(), near) + Over * (4 * flown * left));
    _iceCream->SetLocalRotation(glm::slerp(Quat(1, 0, 0, 0), Turned(_midRot), near));
    _iceCream->SetLocalScale(Vec3(glm::mix(_counterScale, _iceCreamScale, near)));
}

void IceCreamSceneCharacter::StartAnimation() const {
    Owner().Find<Animator>()->Play("Eating");
    // The ice cream has to be in its place before Served is raised, because the listener reads its
    // position for the smoke.
    PlaceOnCounter();
    Served.Raise();
}

void IceCreamSceneCharacter::Receive() const {
    Owner().Find<Figure>()->Wear("Mood", _delight);
    Received.Raise();
}

void IceCreamSceneCharacter::Disable() {
    // Both are stopped before the pose is restored, or they would go on writing over it.
    _run.Kill();
    _cheer.Kill();
    Owner().SetLocalRotation(_stands);
    Owner().SetLocalPosition(_place);
    Owner().Find<Figure>()->Wear("Mood", {});
    // It may have been left on the counter, so it goes back to the hand. Its shrunken scale can
    // stay, as PlaceOnCounter sets it next time.
    _iceCream->SetParent(*_hand, false);
    _iceCream->SetActive(false);
}
