#include "park/employees/SUnpacking.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<SUnpacking> sUnpackingKind;

void SUnpacking::Construct() { _unpackingPfx.it = &_needs->templates.Get("effects/GiftOpened"); }

void SUnpacking::OnInfoRegistered(UnpackingInfo& info) {
    if (!info._useBoxVisual) return;
    info.LifetimeDisposables.Add(info.UnpackingParams.Subscribe([this, &info](const UnpackingParams& now) {
        SwitchView(info);
        if (now == UnpackingInfo::UnpackedUnpackingParams)
            _needs->mPool.Get(_unpackingPfx, {.position = info.PackedVisualParent()->Position()});
    }));
}

void SUnpacking::SwitchView(UnpackingInfo& info) {
    const bool isUnpacked = info.UnpackingParams.Get().IsUnpacked;
    info._unpackedVisual->SetActive(isUnpacked);
    if (auto* body = info.Owner().Find<MouseClickableObject>()) body->SwitchColliderTo(isUnpacked);
    const auto box = _boxes.find(&info);
    if (!isUnpacked && box == _boxes.end()) _boxes[&info] = MakeBox(info);
    if (!isUnpacked || box == _boxes.end()) return;
    box->second.tap.End(); // the next to be packed gets this box
    box->second.hopping.Kill();
    const Ref<PooledBehaviour> object = box->second.object;
    _boxes.erase(box);
    if (info.UnpackingParams.Get().IsImmediately) {
        if (object) _needs->mPool.Free(*object);
        return;
    }
    if (object) Burst(*object);
    ComeOut(info);
}

// Its lid flies off, it ducks, stretches and is gone; then it is whole again for the next one.
void SUnpacking::Burst(PooledBehaviour& box) const {
    static constexpr Vec3 Flat(1.3f, 0.6f, 1.3f), Tall(0.85f, 1.5f, 0.85f);
    static constexpr double LidFlies = 0.5; // seconds
    Tweens& tweens = _needs->tweens;
    Object &crate = *box.Owner().FindPath("Crate"), &lid = *box.Owner().FindPath("Lid");
    const Vec3 onTop = lid.LocalPosition();
    box.Owner().SetLocalPosition(Vec3(0)); // it may have hopped just now
    box.Owner().SetLocalScale(Vec3(1));
    tweens.InOrder()
        .Append(tweens.Scale(crate, Flat, 0.1))
        .Append(tweens.Scale(crate, Tall, 0.1))
        .Append(tweens.Scale(crate, Vec3(0), 0.14).With(Ease::InQuad));
    tweens.TurnBy(lid, {360, 0, 0}, LidFlies);
    tweens.Move(lid, onTop + Vec3(0.7f, 2, 0.5f), LidFlies);
    tweens.Scale(lid, Vec3(0), 0.2).With(Ease::InQuad).After(LidFlies - 0.2);
    tweens.Wait(LidFlies + 0.1)
        .Then([this, &box, &crate, &lid, onTop] {
            crate.SetLocalScale(Vec3(1));
            lid.SetLocalScale(Vec3(1));
            lid.SetLocalPosition(onTop);
            lid.SetLocalRotation(Turned(Vec3(0)));
            _needs->mPool.Free(box);
        })
        .On(box);
}

// Grows out of the box, and waves.
void SUnpacking::ComeOut(UnpackingInfo& info) const {
    Object& body = *info._unpackedVisual;
    body.SetLocalScale(Vec3(0.01f));
    _needs->tweens.Scale(body, Vec3(1), 0.4).With({Ease::OutBack, 3}).After(0.16).On(body);
    if (auto* animator = info.Owner().Find<CharacterAnimator>()) animator->SetTrigger("Waving");
}

SUnpacking::Box SUnpacking::MakeBox(UnpackingInfo& info) {
    PooledBehaviour& box = _needs->mPool.Get(TemplateOf<PooledBehaviour>{&_needs->templates.Get("people/Box")},
                                             {.parent = info.PackedVisualParent()->Parent(),
                                              .localPosition = Vec3(0),
                                              .localScale = Vec3(1),
                                              .rotation = Turned({0, 180, 0})});
    return {box, box.Owner().Find<MouseClickableObject>()->EventPointerUp.SubscribeOnce([this, &info] { Open(info); }),
            Hop(box.Owner())};
}

// Twice in a row, as somebody inside would who wants to get out.
Tween SUnpacking::Hop(Object& box) const {
    static constexpr Vec3 Flat(1.25f, 0.75f, 1.25f), Tall(1.1f, 1.35f, 1.1f);
    static constexpr float Height = 1.3f;
    const Sequence hops = _needs->tweens.InOrder();
    for (const double pause : {0.0, 1.6}) {
        hops.Append(_needs->tweens.Scale(box, Flat, 0.1));
        hops.Append(_needs->tweens.Scale(box, Tall, 0.16)).Join(_needs->tweens.Move(box, Axis::Y, Height, 0.16));
        hops.Append(_needs->tweens.Scale(box, Flat, 0.16))
            .Join(_needs->tweens.Move(box, Axis::Y, 0, 0.16).With(Ease::InQuad));
        hops.Append(_needs->tweens.Scale(box, Vec3(1), 0.2).With(Ease::OutBack)).Pause(pause);
    }
    return hops.Forever().After(Patience).ForShow();
}

void SUnpacking::Open(UnpackingInfo& info) {
    _needs->mVibration.PlayVibro(VibroEvent::Unpacking, true);
    _needs->mAudio.PlaySound(AudioEvent::BoxClick);
    info.UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
}
