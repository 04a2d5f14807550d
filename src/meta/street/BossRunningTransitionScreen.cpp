/*
 * Slides the two doors together or apart, with sound and vibration. CloseTheDoors and OpenTheDoors
 * share Move, which runs both doors at once and hands the motion back, so that a caller can add
 * what follows.
 */
#include "meta/street/BossRunningTransitionScreen.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/base/BaseUI.h"

static const ContentKind<BossRunningTransitionScreen> bossRunningTransitionScreenKind;

float BossRunningTransitionScreen::OpenAt(std::size_t door) const {
    static constexpr float Beyond = 100;
    // On a screen 1000 wide, door 0 rests at -600 and door 1 at 600.
    return (_needs->baseUI.ScaledRectSize().x / 2 + Beyond) * (door == 0 ? -1.f : 1.f);
}

Sequence BossRunningTransitionScreen::Move(bool areClosing) {
    _needs->mVibration.PlayVibro(VibroEvent::RunningBossTransition);
    _needs->mAudio.PlaySound(areClosing ? AudioEvent::CloseDoor : AudioEvent::OpenDoor);
    Sequence both = Moving().InOrder();
    for (std::size_t i = 0; i < _doors.size(); ++i) {
        const float open = OpenAt(i);
        // The start is given as well as the end, so the motion doesn't depend on where the doors
        // were left.
        both.Join(MoveTo(Moving(), *_doors[i], Axis::X, areClosing ? 0 : open, static_cast<double>(_openCloseDoorsTime))
                      .From(areClosing ? open : 0)
                      .With(Ease::InOutCubic));
    }
    both.On(*this);
    return both;
}

Tween BossRunningTransitionScreen::CloseTheDoors() {
    // Called behind the joined motions, so listeners hear of it when the doors have met.
    return Move(true).Call([this] { FilledTheScreen.Raise(); });
}

Tween BossRunningTransitionScreen::OpenTheDoors() { return Move(false); }
