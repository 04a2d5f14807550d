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
    _falls->SetAnchoredPosition({0, Above});
    _shade->SetLocalScale(Vec3(0));
}

void OpeningBox::Rest() const {
    _waiting.Kill();
    for (Object* part : {&_falls->Owner(), &_lid->Owner()}) {
        _needs->tweens.Kill(*part);
        part->SetLocalScale(Vec3(1));
        part->SetLocalRotation(Quat(1, 0, 0, 0));
    }
    _falls->SetAnchoredPosition({0, 0});
    _lid->Owner().Find<Rect>()->SetAnchoredPosition({0, 0});
    _lid->_tint.a = 1;
    _light->_tint.a = 0;
    _beam->_tint.a = 0;
}

Sequence OpeningBox::Squash(Vec2 by, double seconds) const {
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(tweens.Scale(_falls->Owner(), Vec3(by, 1), seconds * 0.2));
    run.Append(tweens.Scale(_falls->Owner(), Vec3(1), seconds * 0.8).With({Ease::OutElastic, 1.2f, 0.45f}));
    return run;
}

// To both sides, ever stronger.
Sequence OpeningBox::Tremble(double seconds, float degrees) const {
    static constexpr double Swing = 0.05;
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    const int swings = static_cast<int>(seconds / Swing);
    for (int i = 1; i < swings; ++i) {
        const float turn = degrees * static_cast<float>(i) / static_cast<float>(swings) * (i % 2 == 0 ? 1.f : -1.f);
        run.Append(tweens.Turn(_falls->Owner(), Turned({0, 0, turn}), Swing).With(Ease::InOutSine));
    }
    run.Append(tweens.Turn(_falls->Owner(), Quat(1, 0, 0, 0), Swing));
    return run;
}

Sequence OpeningBox::Appear() {
    static constexpr double Fall = 0.34;
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(MoveTo(tweens, *_falls, {0, 0}, Fall).With(Ease::InQuad));
    run.Join(tweens.Scale(_falls->Owner(), Vec3(0.9f, 1.12f, 1), Fall).With(Ease::InQuad));
    run.Join(tweens.Scale(*_shade, Vec3(1), Fall).With(Ease::InQuad));
    run.Call([this] {
        _needs->mAudio.PlaySound(AudioEvent::ChestAppeared);
        _needs->mVibration.VibrateHaptic(HapticPreset::MediumImpact);
        _dust->Play();
    });
    run.Append(Squash({1.24f, 0.7f}, 0.62));
    Rect& lid = *_lid->Owner().Find<Rect>(); // it jumps a little later than the rest
    run.Insert(Fall + 0.08, MoveTo(tweens, lid, {0, 74}, 0.11).With(Ease::OutQuad));
    run.Insert(Fall + 0.19, MoveTo(tweens, lid, {0, 0}, 0.13).With(Ease::InQuad));
    run.Insert(Fall + 0.08, FadeTo(tweens, *_light, 0.9f, 0.1));
    run.Insert(Fall + 0.2, FadeTo(tweens, *_light, 0, 0.16));
    return run;
}

void OpeningBox::Wait() {
    static constexpr double Jumps = 0.85, Lands = Jumps + 0.3;
    Tweens& tweens = _needs->tweens;
    Rect& lid = *_lid->Owner().Find<Rect>();
    const Sequence run = tweens.InOrder();
    run.Insert(0.35, Tremble(0.4, 4));
    run.Insert(Jumps, MoveTo(tweens, *_falls, {0, 70}, 0.15)).Insert(Jumps, MoveTo(tweens, lid, {0, 56}, 0.17));
    run.Insert(Jumps, FadeTo(tweens, *_light, 1, 0.15));
    run.Insert(Jumps + 0.15, MoveTo(tweens, *_falls, {0, 0}, 0.15).With(Ease::InQuad));
    run.Insert(Jumps + 0.17, MoveTo(tweens, lid, {0, 0}, 0.17).With(Ease::InQuad));
    run.Insert(Lands, FadeTo(tweens, *_light, 0, 0.15));
    run.Insert(Lands, Squash({1.07f, 0.9f}, 0.4));
    run.Pause(0.25);
    _waiting = run.Forever().On(*this).While(WhileActive());
}

Sequence OpeningBox::ThrowLid() const {
    static constexpr double Time = 0.5;
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(MoveTo(tweens, *_lid->Owner().Find<Rect>(), {460, 900}, Time).With(Ease::OutCubic));
    run.Join(tweens.TurnBy(_lid->Owner(), {0, 0, -250}, Time).With(Ease::OutQuad));
    run.Join(tweens.Scale(_lid->Owner(), Vec3(0.62f), Time));
    run.Insert(Time - 0.2, FadeTo(tweens, *_lid, 0, 0.2).With(Ease::Linear));
    return run;
}

// Something knocks from inside, ever harder.
Sequence OpeningBox::Knock(float strength) const {
    static constexpr double Up = 0.07, Down = 0.1;
    Tweens& tweens = _needs->tweens;
    Rect& lid = *_lid->Owner().Find<Rect>();
    const Sequence run = tweens.InOrder();
    run.Call([this] { _needs->mVibration.VibrateHaptic(HapticPreset::LightImpact); });
    run.Append(MoveTo(tweens, lid, {0, 110 * std::abs(strength)}, Up));
    run.Join(tweens.Turn(_falls->Owner(), Turned({0, 0, 11 * strength}), Up));
    run.Join(tweens.Scale(_falls->Owner(), Vec3(0.95f, 1.08f, 1), Up)).Join(FadeTo(tweens, *_light, 1, Up));
    run.Append(MoveTo(tweens, lid, {0, 0}, Down).With(Ease::InQuad));
    run.Join(tweens.Turn(_falls->Owner(), Quat(1, 0, 0, 0), Down));
    run.Join(tweens.Scale(_falls->Owner(), Vec3(1.12f, 0.84f, 1), Down)).Join(FadeTo(tweens, *_light, 0.3f, Down));
    return run;
}

Sequence OpeningBox::Unlock(Color light) {
    Rest();
    Tweens& tweens = _needs->tweens;
    _light->_tint = Color(Vec3(light), 0);
    _beam->_tint = Color(Vec3(light), 0);
    const Sequence run = tweens.InOrder();
    run.Append(tweens.Scale(_falls->Owner(), Vec3(1.12f, 0.84f, 1), 0.12));
    for (const float strength : {-0.45f, 0.7f, -1.f}) run.Append(Knock(strength));
    const double bursts = run.Length() + 0.08;
    run.CallAt(bursts, [this] {
        _needs->mAudio.PlaySound(AudioEvent::BoxClick);
        _needs->mVibration.VibrateHaptic(HapticPreset::HeavyImpact);
        _sparks->_count = 18;
        _sparks->Play();
    });
    run.Insert(bursts, ThrowLid());
    run.Insert(bursts, FadeTo(tweens, *_light, 1, 0.08)).Insert(bursts, FadeTo(tweens, *_beam, 0.9f, 0.12));
    run.Insert(bursts, Squash({0.82f, 1.26f}, 0.5));
    return run;
}

// It ducks, and jumps as the thing comes out.
Sequence OpeningBox::Give(Color light, int splendour) {
    static constexpr double Ducks = 0.12;
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(tweens.Scale(_falls->Owner(), Vec3(1.1f, 0.84f, 1), Ducks));
    for (Graphic* graphic : {_light.Get(), _beam.Get()})
        run.Join(tweens
                     .To([graphic] { return Vec3(graphic->_tint); },
                         [graphic](Vec3 color) { graphic->_tint = Color(color, graphic->_tint.a); }, Vec3(light), 0.25)
                     .With(Ease::Linear)
                     .On(*graphic));
    run.CallAt(Ducks, [this, splendour] {
        _sparks->_count = 8 + 6 * splendour;
        _sparks->Play();
    });
    run.Insert(Ducks, Squash({0.86f, 1.2f}, 0.45));
    return run;
}

Sequence OpeningBox::Leave() {
    static constexpr double Time = 0.3;
    Tweens& tweens = _needs->tweens;
    const Sequence run = tweens.InOrder();
    run.Append(MoveTo(tweens, *_falls, {0, -1200}, Time).With(Ease::InBack));
    run.Join(tweens.Scale(*_shade, Vec3(0), Time));
    run.Join(FadeTo(tweens, *_light, 0, Time)).Join(FadeTo(tweens, *_beam, 0, Time));
    return run;
}
