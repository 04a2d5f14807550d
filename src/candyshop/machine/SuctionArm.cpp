/*
 * Draws each swallowed sweet as a bulge that runs up the arm's beads, with a tick, a light
 * vibration and a pulse of the head. Swallow only notes the time; Show works out the widths afresh
 * from the noted times, so no bead keeps a state of its own.
 */
#include "candyshop/machine/SuctionArm.h"

#include <algorithm>

#include "candyshop/machine/CandyMachineController.h"
#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"

static const ContentKind<SuctionArm> suctionArmKind;

static constexpr double SecondsABead = 0.05;
static constexpr float Bulge = 0.55f; // by which a sweet widens a bead

void SuctionArm::Enable() {
    const auto& machine = *Owner().FindAbove<CandyMachineController>();
    _lifetime.Add(machine.ItemSwallowed.Subscribe([this](const CandyItem&) { Swallow(); }));
}

void SuctionArm::Swallow() {
    _swallowed.push_back(_needs->clock.GameTime());
    _needs->mAudio.PlaySound(_tick);
    _needs->mVibration.VibrateHaptic(HapticPreset::LightImpact);
    Tweens& tweens = _needs->tweens;
    tweens.Kill(*_head);
    tweens.InOrder()
        .Append(tweens.Scale(*_head, Vec3(1.1f), 0.1).With(Ease::OutQuad))
        .Append(tweens.Scale(*_head, Vec3(1), 0.15).With(Ease::InSine))
        .On(*_head);
}

void SuctionArm::Show(double time) {
    const auto& beads = Owner().Children();
    const auto way = static_cast<double>(beads.size() + 1);
    // Dropped once past place -1, where it no longer touches bead 0.
    std::erase_if(_swallowed, [&](double when) { return time - when > (way + 1) * SecondsABead; });
    for (std::size_t i = 0; i < beads.size(); ++i) {
        float width = 1;
        for (const double when : _swallowed) {
            // With 10 beads a sweet starts at place 11, beyond the last one, and after 0.3 seconds
            // is at 5, where bead 5 is 1.55 wide. At 5.5, beads 5 and 6 are both 1.275 wide.
            const double place = way - (time - when) / SecondsABead; // 0 is the topmost bead
            width += Bulge * static_cast<float>(std::max(0., 1 - std::abs(place - static_cast<double>(i))));
        }
        if (beads[i]->LocalScale().x != width) beads[i]->SetLocalScale({width, 1, width});
    }
}
