/*
 * Takes a visitor through a tanning booth. Sit walks it in and may hide its figure, OnUseBegins
 * sets the booth going, and GetUp stops that, shows the visitor again with its tan and walks it
 * out. What has to be stopped later is kept in the booth as Throbbing. The animator, the effects
 * and the throbbing part are optional and are tested before use.
 */
#include "park/tanning/STanningStation.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/world/models/Figure.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/tanning/Suntan.h"

static const ContentKind<TanningStationInfo> tanningStationInfoKind;
static const ContentKind<STanningStation> sTanningStationKind;

void TanningStationInfo::CheckSettings(const ContentCheck& check) const {
    // Sit and GetUp both play this state by name, so the content is checked for it.
    if (BoothAnimator) BoothAnimator->CheckState(check, "Open", "/BoothAnimator");
}

// Switches the Figure alone and leaves the visitor's object as it is. A visitor without a Figure
// is passed over.
static void ShowBody(const VisitorInfo& visitor, bool on) {
    if (auto* figure = visitor.Owner().FindBelow<Figure>()) figure->SetEnabled(on);
}

Task<> STanningStation::Sit(VisitorInfo* visitor, TanningStationInfo* booth) {
    Object& body = visitor->Owner();
    CharacterAnimator& animator = *visitor->CharacterInfo->Animator;
    if (booth->BoothAnimator) booth->BoothAnimator->Play("Open");
    animator.SetWalk();
    _needs->tweens.MoveInWorld(body, booth->VisitorStandPoint->Position(), 1).With(Ease::InOutSine);
    _needs->tweens.TurnInWorld(body, booth->VisitorStandPoint->Rotation(), 0.15);
    // As long as the walk in; the turn is over after 0.15 seconds.
    co_await Seconds{1};
    animator.SetIdle();
    co_await Seconds{0.1};
    // Only now, after 1.1 seconds, does the visitor stand still in the booth and can vanish.
    if (booth->DisableRenderer) ShowBody(*visitor, false);
}

void STanningStation::OnUseBegins(TanningStationInfo& booth, double seconds) {
    static constexpr double Warming = 0.5;
    // A use of 0.5 seconds or less gets no glow at all: the wait would end only when the use is
    // over, and could switch the object on after GetUp has switched it off.
    if (booth.OnActiveObject && seconds > Warming)
        _needs->tweens.Wait(Warming).Then([&booth] { booth.OnActiveObject->SetActive(true); }).On(booth);
    if (!booth.Booth) return;
    // One round takes 1.6 seconds: 1.2 of rest, 0.2 to stretch and 0.2 to return. It has no end of
    // its own, so the handle is kept for GetUp to kill.
    booth.Throbbing =
        _needs->tweens.InOrder()
            .Append(_needs->tweens.Scale(*booth.Booth, {0.95, 1.12, 0.95}, 0.2).With(Ease::InSine).After(1.2))
            .Append(_needs->tweens.Scale(*booth.Booth, Vec3(1), 0.2).With(Ease::OutSine))
            .Forever();
}

Task<> STanningStation::GetUp(VisitorInfo* visitor, TanningStationInfo* booth) {
    booth->Throbbing.Kill();
    if (booth->OnActiveObject) booth->OnActiveObject->SetActive(false);
    if (booth->BoothAnimator) booth->BoothAnimator->Play("Open");
    // Comes before the walk, so that the visitor is seen on its way out.
    if (booth->DisableRenderer) ShowBody(*visitor, true);
    if (booth->OnCompleteVfx) booth->OnCompleteVfx->Play();
    // Visitors without a Suntan leave as pale as they came.
    if (auto* skin = visitor->Owner().Find<Suntan>()) skin->Take(booth->TannedMaterial);

    Object& body = visitor->Owner();
    visitor->CharacterInfo->Animator->SetWalk();
    _needs->tweens.MoveInWorld(body, booth->StationInfo->VisitorPoint->Position(), 1);
    // Set at once, without a tween: the visitor faces away from the direction it stood in while it
    // walks out.
    body.SetRotation(LookingAlong(-ForwardOf(booth->VisitorStandPoint->Rotation())));
    // Matches the move above, so whoever awaits GetUp goes on with the visitor at VisitorPoint.
    co_await Seconds{1};
}
