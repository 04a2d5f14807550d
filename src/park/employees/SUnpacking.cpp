#include "park/employees/SUnpacking.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "view/tapping/MouseClickableObject.h"

void SUnpacking::Construct(MPool& pool, Templates& templates, MAudio& audio, MVibration& vibration) {
    _mPool = &pool;
    _templates = &templates;
    _unpackingPfx.it = &templates.Get("effects/GiftOpened");
    _audio = &audio;
    _vibration = &vibration;
}

void SUnpacking::OnInfoRegistered(UnpackingInfo& info) {
    if (!info._useBoxVisual) return;
    info.LifetimeDisposables.Add(info.UnpackingParams.Subscribe([this, &info](const UnpackingParams& now) {
        SwitchView(info);
        if (now == UnpackingInfo::UnpackedUnpackingParams)
            _mPool->Get(_unpackingPfx, {.position = info.PackedVisualParent()->Position()});
    }));
}

void SUnpacking::SwitchView(UnpackingInfo& info) {
    const bool isUnpacked = info.UnpackingParams.Get().IsUnpacked;
    info._unpackedVisual->SetActive(isUnpacked);
    const auto box = _boxes.find(&info);
    if (!isUnpacked && box == _boxes.end()) _boxes[&info] = MakeBox(info);
    if (!isUnpacked || box == _boxes.end()) return;
    box->second.tap.End(); // the next to be packed gets this box
    if (box->second.object) _mPool->Free(*box->second.object);
    _boxes.erase(box);
}

SUnpacking::Box SUnpacking::MakeBox(UnpackingInfo& info) {
    PooledBehaviour& box = _mPool->Get(
        TemplateOf<PooledBehaviour>{&_templates->Get("people/Box")},
        {.parent = info.PackedVisualParent()->Parent(), .localPosition = Vec3(0), .rotation = Turned({0, 180, 0})});
    return {box, box.Owner().Find<MouseClickableObject>()->EventPointerUp.SubscribeOnce([this, &info] { Open(info); })};
}

void SUnpacking::Open(UnpackingInfo& info) {
    _vibration->PlayVibro(VibroEvent::Unpacking, true);
    _audio->PlaySound(AudioEvent::BoxClick);
    info.UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
}
