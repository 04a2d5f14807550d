/*
 * Shows the arrow and the glow while the total of tokens is above 0, checked on enabling and after
 * each change, and lends out places to stand. A lent point leaves the free ones until ReturnPoint
 * puts it back.
 */
#include "candyshop/machine/level/CandyMachineLevelInfo.h"

#include <spdlog/spdlog.h>

#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/world/particles/ParticleSystem.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<CandyMachineLevelInfo> candyMachineLevelInfoKind;

Task<> CandyMachineLevelInfo::OnInfoEnable() {
    LifetimeDisposables.Add(
        _needs->candyMachineBalanceProvider.TotalTokenAmountChanged.Subscribe([this] { UpdateVisual(); }));
    UpdateVisual();
    _freePoints = _pointsAroundMachine;
    co_return;
}

void CandyMachineLevelInfo::UpdateVisual() const {
    const bool calls = _needs->candyMachineBalanceProvider.TotalTokenAmount() > 0;
    _tutorialArrow->SetActive(calls);
    if (calls) return _glow->Play();
    _glow->Stop();
    _glow->Clear();
}

Object& CandyMachineLevelInfo::GetPointNearMachine() {
    // With none free, one of all the points is shared, so that a caller still gets a place; the
    // machine must have at least one.
    if (_freePoints.empty()) {
        spdlog::warn("We're using more points than we have employees");
        return *_needs->random.Pick("MachinePoint", _pointsAroundMachine);
    }
    return *RandomAndRemove(_needs->random, "MachinePoint", _freePoints);
}
