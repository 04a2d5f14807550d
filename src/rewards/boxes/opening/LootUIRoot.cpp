/*
 * Shows one thing from a box on a card with a back and a face. Link fills it and must come first,
 * since the other steps use _lootContent and _splendour; Clear empties it and gives it back to the
 * pool. The movements are returned as sequences for the caller to place in its own act, so their
 * starting states are mostly set by a callback when they begin. Burst is different: it starts its
 * tweens at once, outside any sequence.
 */
#include "rewards/boxes/opening/LootUIRoot.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "rewards/boxes/ILootUI.h"
#include "rewards/boxes/Loot.h"
#include "ui/elements/RarityFrame.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<LootUIRoot> lootUIRootKind;

static constexpr int Plain = 2; // common and rare things
static constexpr Color Gold(1, 0.82f, 0.24f, 1);

void LootUIRoot::Link(const SpecificLootData& loot) {
    // The loot itself isn't kept, only its view and its splendour, so the caller's data may go
    // afterwards.
    _lootContent = &loot.LootUI(*_contents);
    _splendour = loot.Splendour;
    _rays->_tint = loot.GlowColor;
    // Mixed with 40% white: a channel of 0.5 becomes 0.7.
    const Color bright(glm::mix(Vec3(loot.GlowColor), Vec3(1), 0.4f), 1);
    _sparks->_tints = {bright, Gold, loot.GlowColor};
    // Flare and ring wait at alpha 0 until Burst lights them.
    _flare->_tint = Color(Vec3(bright), 0);
    _ring->_tint = Color(Vec3(bright), 0);
    Rect& thing = _lootContent->MainRectTf();
    // Place, scale and visibility are set anew, whatever state the view comes in, and the back
    // takes the size of the face so that turning doesn't change the card.
    thing.SetAnchoredPosition({0, 0});
    thing.Owner().SetLocalScale(Vec3(1));
    thing.Owner().SetActive(true);
    _back->Find<Rect>()->SetSize(thing.Size());
    _backFrame->Show(loot.Splendour);
}

// Valid between Link and Clear, as it reads the linked view.
Vec2 LootUIRoot::Size() const { return _lootContent->MainRectTf().Size(); }

double LootUIRoot::Suspense(int splendour) {
    static constexpr double Seconds[] = {0, 0.06, 0.25, 0.55, 0.85};
    // Splendour outside 0 to 4 takes the nearest end, so the table is never read past its bounds.
    return Seconds[std::clamp(splendour, 0, 4)];
}

// Splendour 0 gives 0.2 and 4 gives 1, the full alpha.
float LootUIRoot::LightBehind() const { return 0.2f + 0.2f * static_cast<float>(_splendour); }

// Its own light bursts out from behind it.
void LootUIRoot::Burst() const {
    static constexpr double Opens = 0.3, Glares = 0.9, Runs = 0.5; // seconds
    _sparks->_count = 12 + 3 * _splendour;
    _sparks->Play();
    Tweens& tweens = _needs->tweens;
    // The rays settle at their lasting strength, while flare and ring fade out completely.
    FadeTo(tweens, *_rays, LightBehind(), Glares).From(1).With(Ease::InOutSine);
    tweens.Scale(_rays->Owner(), Vec3(1), Glares).From(Vec3(1.7f)).With(Ease::InOutSine);
    FadeTo(tweens, *_flare, 0, Glares).From(1).With(Ease::InOutSine);
    tweens.Scale(_flare->Owner(), Vec3(1 + 0.12f * static_cast<float>(_splendour)), Opens)
        .From(Vec3(0.4f))
        .With({Ease::OutBack, 1.5f});
    FadeTo(tweens, *_ring, 0, Runs).From(1).With(Ease::InQuad);
    tweens.Scale(_ring->Owner(), Vec3(1), Runs).From(Vec3(0.3f)).With(Ease::OutCubic);
}

// Narrower and narrower, then from the other side.
Sequence LootUIRoot::TurnRound() const {
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    // The faces are exchanged at width 0, where the change can't be seen, and Drop widens the card
    // again.
    run.Append(tweens.Scale(*_card, Vec3(0, 1.06f, 1), Turns).With(Ease::InSine));
    run.Call([this] {
        _back->SetActive(false);
        _contents->SetActive(true);
        // Splendour 2 takes the first fanfare, 3 the second; lower ones, or ones past the end of
        // the list, play none.
        if (const int fanfare = _splendour - Plain; fanfare >= 0 && fanfare < std::ssize(_fanfares))
            _needs->mAudio.PlaySound(_fanfares[static_cast<std::size_t>(fanfare)]);
        Burst();
    });
    return run.Append(Drop());
}

// It comes nearer, and falls back into its place.
Sequence LootUIRoot::Drop() const {
    static constexpr double Falls = 0.08;
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    // Rising for Lands - Falls puts the impact exactly at Lands, the time by which the screen lets
    // the box take the blow.
    run.Append(tweens.Scale(*_card, Vec3(1.24f, 1.24f, 1), Lands - Falls).With(Ease::OutQuad));
    run.Append(tweens.Scale(*_card, Vec3(1.06f, 0.92f, 1), Falls).With(Ease::InQuad));
    run.Call([this] {
        _needs->mAudio.PlaySound(AudioEvent::ChestLoot);
        _needs->mVibration.VibrateHaptic(_splendour > Plain ? HapticPreset::Success : HapticPreset::MediumImpact);
    });
    run.Append(tweens.Scale(*_card, Vec3(1), 0.28).With({Ease::OutElastic, 1.1f, 0.5f}));
    return run;
}

// Ever stronger, until it can't wait any longer.
Sequence LootUIRoot::Tremble(double seconds) const {
    static constexpr double Swing = 0.045;
    const Sequence run = _needs->tweens.InOrder();
    run.Call([this] { _needs->mAudio.PlaySound(_suspense); });
    // Rounded down, so the trembling ends before the turn: 0.55 seconds give 12 swings, which take
    // 0.54.
    const int swings = static_cast<int>(seconds / Swing);
    for (int i = 1; i < swings; ++i) {
        // The sides alternate and the swing grows: of 12 swings the first turns by -0.75 and the
        // eleventh by -8.25. The last one, after the loop, sets the card upright.
        const float turn = 9.f * static_cast<float>(i) / static_cast<float>(swings) * (i % 2 == 0 ? 1.f : -1.f);
        run.Append(_needs->tweens.Turn(*_card, Turned({0, 0, turn}), Swing).With(Ease::InOutSine));
    }
    run.Append(_needs->tweens.Turn(*_card, Quat(1, 0, 0, 0), Swing));
    return run;
}

// In the box
void LootUIRoot::LieFaceDown(float size) const {
    _lootContent->OnTakeFromBox();
    Owner().SetActive(true);
    _back->SetActive(true);
    _contents->SetActive(false);
    _card->SetLocalScale(Vec3(1));
    _card->SetLocalRotation(Quat(1, 0, 0, 0));
    _rectTf->SetAnchoredPosition({0, 150});
    Owner().SetLocalScale(Vec3(0.3f * size));
    _rays->_tint.a = 0;
}

Sequence LootUIRoot::TakeFromBox(float size) {
    Tweens& tweens = _needs->tweens;
    // Movements left from before would pull the root and its card against the new ones.
    tweens.Kill(Owner());
    tweens.Kill(*_card);
    const Sequence run = tweens.InOrder();
    // Runs when the sequence starts, not when it is built, so the thing stays hidden until its
    // turn in the caller's act.
    run.Call([this, size] { LieFaceDown(size); });
    run.Append(tweens.Scale(Owner(), Vec3(size), 0.17).With(Ease::OutSine));
    // Rises past its place to 840, sinks to 672 and settles at 700 after 0.4 seconds.
    run.Insert(0, MoveTo(tweens, *_rectTf, Axis::Y, 840.00006f, 0.2).With(Ease::OutQuad));
    run.Insert(0.2, MoveTo(tweens, *_rectTf, Axis::Y, 672, 0.1).With(Ease::InOutSine));
    run.Insert(0.3, MoveTo(tweens, *_rectTf, Axis::Y, 700, 0.1).With(Ease::InOutSine));
    run.Insert(0.1, FadeTo(tweens, *_rays, LightBehind(), 0.34));
    // Splendours 0 and 1 don't tremble, but the wait of 0.06 seconds for 1 still delays the turn
    // below.
    if (Suspense(_splendour) > 0.1) run.Insert(Risen, Tremble(Suspense(_splendour)));
    run.Insert(Risen + Suspense(_splendour), TurnRound());
    run.On(*this);
    return run;
}

Sequence LootUIRoot::Present(float size) {
    static constexpr double Time = 1.1;
    _lootContent->OnTakeFromBox();
    Owner().SetActive(true);
    // The face shows from the start, so there is no suspense and no turn.
    _back->SetActive(false);
    _contents->SetActive(true);
    _rectTf->SetAnchoredPosition({0, 0});
    const Sequence run = _needs->tweens.InOrder();
    run.Append(_needs->tweens.Scale(Owner(), Vec3(size), Time).From(Vec3(0)).With({Ease::OutElastic, 1.1f, 0.5f}));
    run.CallAt(0.15, [this] {
        Burst();
        _needs->mAudio.PlaySound(AudioEvent::ChestLoot);
        _needs->mVibration.VibrateHaptic(HapticPreset::MediumImpact);
    });
    run.On(*this);
    return run;
}

Sequence LootUIRoot::PutAway(const Rect& place) {
    static constexpr double Time = 0.3;
    Tweens& tweens = _needs->tweens;
    // Worked out when the sequence is built and in the coordinates of the present parent, so the
    // root must keep that parent until it has arrived.
    const Vec2 there = SwitchToRectTransform(place.MiddleOnScreen(), *Owner().Parent());
    const Sequence run = tweens.InOrder();
    run.Append(MoveTo(tweens, *_rectTf, there, Time).With(Ease::InQuad));
    run.Join(tweens.Scale(Owner(), Vec3(0.12f), Time).With(Ease::InOutSine));
    run.Join(FadeTo(tweens, *_rays, 0, Time / 2));
    run.Call([this] { Hide(); });
    run.On(*this);
    return run;
}

void LootUIRoot::Hide() const { Owner().SetActive(false); }

Sequence LootUIRoot::ShowLastTime(float scale) {
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    // Undoes what PutAway left, a tiny hidden root, but not its position: the caller has to set
    // that.
    run.Call([this, scale] {
        _lootContent->OnShowLastTime();
        // The rays stay dark here unless the caller adds a Burst.
        _rays->_tint.a = 0;
        _back->SetActive(false);
        _contents->SetActive(true);
        Owner().SetActive(true);
        Owner().SetLocalScale(Vec3(0.25f * scale));
        _needs->mAudio.PlaySound(AudioEvent::BuildingSkinApplied);
    });
    run.Append(tweens.Scale(Owner(), Vec3(1.06f * scale), 0.2).With(Ease::OutQuad));
    run.Append(tweens.Scale(Owner(), Vec3(0.9f * scale), 0.1).With(Ease::InOutSine));
    run.Append(tweens.Scale(Owner(), Vec3(scale), 0.12).With(Ease::InOutSine));
    run.On(*this);
    return run;
}

// The next thing may come into this one before the old one is quite gone.
void LootUIRoot::Clear() {
    // Without a linked view there is nothing to detach, and the root just returns to the pool.
    if (ILootUI* old = std::exchange(_lootContent, nullptr)) {
        Object& thing = old->MainRectTf().Owner();
        thing.SetActive(false);
        // Moved out of this root before it is cleared, so the old view isn't among the contents
        // when the root is used again.
        thing.SetParent(In().Root(), false);
        old->Clear();
    }
    ReturnToPool();
}
