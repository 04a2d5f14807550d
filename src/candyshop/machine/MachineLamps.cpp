/*
 * Lights one group of lamps after another, and speeds the round up for a while when the machine
 * swallows a sweet. The swallow only sets an end time; Show compares it with the current time and
 * derives the lamps from that.
 */
#include "candyshop/machine/MachineLamps.h"

#include <cmath>

#include "candyshop/machine/CandyMachineController.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"
#include "engine/world/particles/ParticleSystem.h"

static const ContentKind<MachineLamps> machineLampsKind;

void MachineLamps::Enable() {
    _lifetime.Add(_machine->ItemSwallowed.Subscribe([this](const CandyItem&) { Flash(); }));
}

void MachineLamps::Flash() {
    static constexpr double Long = 1.6; // seconds
    const double now = _needs->clock.GameTime();
    // A sweet that follows during the flashing moves the end on without starting the twinkles
    // again.
    if (now > _flashesUntil) _twinkles->Play();
    _flashesUntil = now + Long;
}

void MachineLamps::Show(double time) {
    static constexpr double Slow = 0.8, Fast = 0.12; // seconds each turn
    const bool flashes = time < _flashesUntil;
    // With four groups, 2.5 seconds give turn 3 at the slow pace and turn 0 at the fast one. A
    // negative time counts as 0, since the index is unsigned. There must be at least one group,
    // and a halo for each.
    const auto turn = static_cast<std::size_t>(std::max(time, 0.) / (flashes ? Fast : Slow)) % _turns.size();
    for (std::size_t i = 0; i < _turns.size(); ++i) {
        const bool shines = i == turn;
        _turns[i]->finish.flash = Color(1, 0.98f, 0.82f, !shines ? 0.1f : flashes ? 0.95f : 0.75f);
        _halos[i]->finish.alpha = flashes ? 0.99f : 0.6f;
        _halos[i]->Owner().SetActive(shines);
    }
}
