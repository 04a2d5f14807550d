#include "progression/zones/ClosedZone.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/world/models/ModelBounds.h"
#include "engine/world/physics/Collider.h"
#include "park/screen/GameScreen.h"
#include "ui/base/MUI.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/TipController.h"
#include "view/input/InputZoned.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<ClosedZone> closedZoneKind;

void ClosedZone::Enable() {
    CoverZone();
    _tapped.Add(Owner().Find<MouseClickableObject>()->EventPointerUp.Subscribe([this] { SayWhatOpensIt(); }));
}

void ClosedZone::CoverZone() {
    const Object& zone = *Owner().Parent();
    const Mesh::Box box = BoundsOf(zone);
    BoxCollider& collider = *Owner().Find<BoxCollider>();
    collider._centre = Owner().ToLocal(zone.ToWorld(box.Centre()));
    collider._size = box.Half() * 2.f;
    collider.SetEnabled(false);
    collider.SetEnabled(true);
}

const Rect& ClosedZone::SpawnPoint() const { return _needs->mUI.GetWindow<GameScreen>().MovablePoint(); }
std::string ClosedZone::Label() const { return _needs->texts.Get("OpensAtStarLevel", _number); }

void ClosedZone::SayWhatOpensIt() const {
    for (PoolableWindow* window : _needs->mUI.PooledUI().AllPooledWindows()) window->CloseByFade();
    auto& screen = _needs->mUI.GetWindow<GameScreen>();
    screen.MovablePoint().SetAnchoredPosition(
        _needs->mUI.GetUIPositionCentred(Vec3(_needs->input.LastActivityPosition(), 0)));
    screen._tipsController->ShowTip(*this, false, TipDirection::Up);
}
