/*
 * Moves the parts of a box through its opening, from falling in to leaving. Show dresses it and
 * puts it out of sight; the other public methods build a Sequence for their stage and hand it to
 * the caller, except Wait, which loops by itself until Rest kills it. Unlock begins with Rest, so
 * it can cut into the waiting. Brightness is kept in the alpha of the tints: Burst leaves _light
 * and _beam lit, Give changes their colour, and Leave puts them out.
 */
#include "rewards/boxes/opening/OpeningBox.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetMotion.h"
#include "rewards/boxes/LootBoxData.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<OpeningBox> openingBoxKind;

static constexpr float Above = 1900; // units: out of sight

void OpeningBox::Show(const LootBoxData& box) {
    _body->SetModel(box._boxSprite.name);
    _lid->SetModel(box._capSprite.name);
    Owner().SetLocalScale(Vec3(box._size));
    Rest();
    // This must follow Rest, which sets the box on its ground at {0, 0}; the other way round it
    // would be in view before Appear lets it fall.
    _wholeBox->SetAnchoredPosition({0, Above});
    _shade->SetLocalScale(Vec3(0));
}

void OpeningBox::Rest() const {
    // Running movements are stopped before the parts are reset, or they would go on writing over
    // the values set here.
    _waiting.Kill();
    for (Object* part : {&_wholeBox->Owner(), &_lid->Owner()}) {
        _needs->tweens.Kill(*part);
        part->SetLocalScale(Vec3(1));
        part->SetLocalRotation(Quat(1, 0, 0, 0));
    }
    _wholeBox->SetAnchoredPosition({0, 0});
    _lid->Owner().Find<Rect>()->SetAnchoredPosition({0, 0});
    _lid->_tint.a = 1;
    _light->_tint.a = 0;
    _gleam->_tint.a = 0;
    _beam->_tint.a = 0;
    _flash->_tint.a = 0;
    _beam->Owner().SetLocalScale(Vec3(1));
}

// The first fifth of the time goes into the deformation, the rest into an elastic return to full
// size: Bear, with 0.3 seconds, presses for 0.06 and swings back for 0.24.
Sequence OpeningBox::Squash(Vec2 by, double seconds) const {
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(tweens.Scale(_wholeBox->Owner(), Vec3(by, 1), seconds * 0.2));
    run.Append(tweens.Scale(_wholeBox->Owner(), Vec3(1), seconds * 0.8).With({Ease::OutElastic, 1.2f, 0.45f}));
    return run;
}

// To one side and back.
Sequence OpeningBox::Rock(float degrees, double seconds) const {
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(tweens.Turn(_wholeBox->Owner(), Turned({0, 0, degrees}), seconds * 0.45).With(Ease::OutSine));
    run.Append(tweens.Turn(_wholeBox->Owner(), Quat(1, 0, 0, 0), seconds * 0.55).With(Ease::InSine));
    return run;
}

Sequence OpeningBox::Appear() {
    static constexpr double Fall = 0.34;
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(MoveTo(tweens, *_wholeBox, {0, 0}, Fall).With(Ease::InQuad));
    run.Join(tweens.Scale(_wholeBox->Owner(), Vec3(0.9f, 1.12f, 1), Fall).With(Ease::InQuad));
    run.Join(tweens.Scale(*_shade, Vec3(1), Fall).With(Ease::InQuad));
    run.Call([this] {
        _needs->mAudio.PlaySound(AudioEvent::ChestAppeared);
        _needs->mVibration.VibrateHaptic(HapticPreset::MediumImpact);
        _dust->Play();
    });
    run.Append(Squash({1.24f, 0.7f}, 0.62));
    Rect& lid = *_lid->Owner().Find<Rect>(); // it jumps a little later than the rest
    // Inserted times count from the start of the run, not from the landing at 0.34: the lid rises
    // from 0.42 to 0.53 and is back at 0.66, while the squash goes on until 0.96.
    run.Insert(Fall + 0.08, MoveTo(tweens, lid, {0, 74}, 0.11).With(Ease::OutQuad));
    run.Insert(Fall + 0.19, MoveTo(tweens, lid, {0, 0}, 0.13).With(Ease::InQuad));
    run.Insert(Fall + 0.08, FadeTo(tweens, *_light, 0.9f, 0.1));
    run.Insert(Fall + 0.2, FadeTo(tweens, *_light, 0, 0.16));
    return run;
}

// Slowly at first, then faster, until it jumps.
void OpeningBox::Wait() {
    static constexpr double Up = 0.16;
    Tweens& tweens = _needs->tweens;
    Rect& lid = *_lid->Owner().Find<Rect>();
    const Sequence run = tweens.InOrder();
    run.Pause(0.3);
    double seconds = 0.34;
    // The signs alternate, so it leans to either side in turn. Each rock takes 0.78 of the time of
    // the one before, from 0.34 down to about 0.1 seconds, while the light climbs from 0.2 to 0.7.
    for (const float degrees : {2.f, -3.f, 4.f, -5.f, 6.f, -7.f}) {
        run.Append(Rock(degrees, seconds)).Join(FadeTo(tweens, *_light, std::abs(degrees) / 10, seconds));
        seconds *= 0.78;
    }
    // Measured once the rocks are in, so the jump follows them even if they change: pause and
    // rocks come to about 1.5 seconds, and it lands at about 1.82.
    const double jumps = run.Length(), lands = jumps + 2 * Up;
    run.Insert(jumps, MoveTo(tweens, *_wholeBox, {0, 80}, Up)).Insert(jumps, MoveTo(tweens, lid, {0, 64}, Up));
    run.Insert(jumps, FadeTo(tweens, *_light, 1, Up));
    run.Insert(jumps + Up, MoveTo(tweens, *_wholeBox, {0, 0}, Up).With(Ease::InQuad));
    run.Insert(jumps + Up, MoveTo(tweens, lid, {0, 0}, Up * 1.2).With(Ease::InQuad));
    run.Insert(lands, FadeTo(tweens, *_light, 0, 0.2));
    run.Insert(lands, Squash({1.1f, 0.86f}, 0.5));
    run.Pause(0.3);
    _waiting = run.Forever().On(*this).While(WhileActive());
}

Sequence OpeningBox::ThrowLid() const {
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(MoveTo(tweens, *_lid->Owner().Find<Rect>(), {460, 900}, BurstTime).With(Ease::OutCubic));
    run.Join(tweens.TurnBy(_lid->Owner(), {0, 0, -250}, BurstTime).With(Ease::OutQuad));
    run.Join(tweens.Scale(_lid->Owner(), Vec3(0.62f), BurstTime));
    run.Insert(BurstTime - 0.2, FadeTo(tweens, *_lid, 0, 0.2).With(Ease::Linear));
    return run;
}

// Something knocks from inside: the harder, the more light comes through below the lid.
Sequence OpeningBox::Knock(float strength, double seconds) const {
    const double up = seconds * 0.4, down = seconds - up;
    // The sign only chooses the side of the tilt; the rest goes by force. For -0.6 the force is
    // 0.6 and swollen about 1.06: the lid lifts 72 and settles at 18, the box stretches to about
    // 1.02 by 1.12, then flattens to 1.12 by 0.97. It isn't brought back to full size, so the
    // knocks run on from each other.
    const float force = std::abs(strength), swollen = 1 + 0.16f * force * force;
    Tweens& tweens = _needs->tweens;
    Rect& lid = *_lid->Owner().Find<Rect>();
    const Sequence run = tweens.InOrder();
    run.Call([this, force] {
        const auto sound = static_cast<std::size_t>(force * static_cast<float>(_knocks.size()));
        // The force picks the sound by its share of the list: of four, 0.45 gives index 1 and 0.99
        // index 3. A force of 1 would point past the end, as would an empty list, hence the check.
        if (sound < _knocks.size()) _needs->mAudio.PlaySound(_knocks[sound]);
        _needs->mVibration.VibrateHaptic(HapticPreset::LightImpact);
    });
    run.Append(MoveTo(tweens, lid, {0, 120 * force}, up));
    run.Join(tweens.Turn(_wholeBox->Owner(), Turned({0, 0, 12 * strength}), up));
    run.Join(tweens.Scale(_wholeBox->Owner(), Vec3(swollen - 0.06f * force, swollen + 0.1f * force, 1), up));
    run.Join(FadeTo(tweens, *_light, 0.3f + 0.7f * force, up)).Join(FadeTo(tweens, *_beam, 0.5f * force * force, up));
    run.Join(FadeTo(tweens, *_gleam, force, up));
    run.Append(MoveTo(tweens, lid, {0, 30 * force}, down).With(Ease::InQuad));
    run.Join(tweens.Turn(_wholeBox->Owner(), Quat(1, 0, 0, 0), down));
    run.Join(tweens.Scale(_wholeBox->Owner(), Vec3(swollen + 0.1f * force, swollen - 0.14f * force, 1), down));
    run.Join(FadeTo(tweens, *_light, 0.8f * force, down)).Join(FadeTo(tweens, *_gleam, 0.4f * force, down));
    return run;
}

// The lid is off, and all is light for a moment.
Sequence OpeningBox::Burst() const {
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Call([this] {
        _needs->mAudio.PlaySound(AudioEvent::BoxClick);
        _needs->mVibration.VibrateHaptic(HapticPreset::HeavyImpact);
        _sparks->Play();
        _dust->Play();
        _flash->_tint.a = 1;
        _flash->Owner().SetLocalScale(Vec3(0.3f));
        _beam->Owner().SetLocalScale({2.4f, 1.5f, 1});
    });
    // Throw and squash both take BurstTime, and whatever joins them is shorter, so the burst lasts
    // just as long as that constant says.
    run.Append(ThrowLid()).Join(Squash({0.8f, 1.32f}, BurstTime));
    run.Join(FadeTo(tweens, *_light, 1, 0.06)).Join(FadeTo(tweens, *_beam, 1, 0.08));
    run.Join(tweens.Scale(_beam->Owner(), Vec3(0.6f, 1.2f, 1), 0.4).With(Ease::OutCubic)); // a pillar rises
    run.Join(FadeTo(tweens, *_flash, 0, 0.4).With(Ease::InQuad)).Join(FadeTo(tweens, *_gleam, 0, 0.3));
    run.Join(tweens.Scale(_flash->Owner(), Vec3(1), 0.3).With(Ease::OutCubic));
    return run;
}

// It stirs, knocks ever faster and harder, holds its breath, and bursts. Who has just seen that only gets its end.
Sequence OpeningBox::Unlock(Color light, bool buildsUp) {
    static constexpr double Breath = 0.13;
    static constexpr float AtTheEnd = 0.7f; // strength
    Rest();
    Tweens& tweens = _needs->tweens;
    _beam->_tint = Color(Vec3(light), 0);
    _gleam->_tint = Color(glm::mix(Vec3(light), Vec3(1), 0.25f), 0);
    _light->_tint = _flash->_tint = Color(glm::mix(Vec3(light), Vec3(1), 0.7f), 0); // nearly white
    const Sequence run = tweens.InOrder();
    double seconds = 0.3;
    for (const float strength : {0.2f, -0.32f, 0.45f, -0.6f, 0.75f, -0.88f, 0.99f}) {
        // The time shrinks for skipped knocks too, so the last three keep their pace: alone they
        // take about 0.3 seconds, and all seven about 1.19.
        if (buildsUp || std::abs(strength) > AtTheEnd) run.Append(Knock(strength, seconds));
        seconds *= 0.8;
    }
    run.Append(tweens.Scale(_wholeBox->Owner(), Vec3(1.24f, 0.66f, 1), Breath).With(Ease::OutQuad));
    // The last knock leaves the lid about 30 up; it shuts before the burst throws it.
    run.Join(MoveTo(tweens, *_lid->Owner().Find<Rect>(), {0, 0}, Breath));
    return run.Pause(0.04).Append(Burst());
}

// It ducks, and jumps as the thing comes out.
Sequence OpeningBox::Give(Color light) {
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(tweens.Scale(_wholeBox->Owner(), Vec3(1.1f, 0.84f, 1), DuckTime));
    // Only the colour is blended; alpha is read afresh at each step, so a fade on the same graphic
    // isn't undone.
    for (Graphic* graphic : {_light.Get(), _beam.Get()})
        run.Join(tweens
                     .To([graphic] { return Vec3(graphic->_tint); },
                         [graphic](Vec3 color) { graphic->_tint = Color(color, graphic->_tint.a); }, Vec3(light), 0.25)
                     .With(Ease::Linear)
                     .On(*graphic));
    run.Insert(DuckTime, Squash({0.86f, 1.2f}, 0.45));
    return run;
}

Sequence OpeningBox::Bear() const { return Squash({1.1f, 0.84f}, 0.3); }

Sequence OpeningBox::Leave() {
    static constexpr double Time = 0.3;
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(MoveTo(tweens, *_wholeBox, {0, -1200}, Time).With(Ease::InBack));
    run.Join(tweens.Scale(*_shade, Vec3(0), Time));
    run.Join(FadeTo(tweens, *_light, 0, Time)).Join(FadeTo(tweens, *_beam, 0, Time));
    return run;
}
