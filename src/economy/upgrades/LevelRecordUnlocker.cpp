/*
 * Opens locked upgrades in view of the player, one after another. CheckAllRecords compares each
 * lock with the power reached, changes it at once and queues the newly opened ones, and
 * AnimateQueue plays their animations with a pause between. Nothing opens before the screen's own
 * animation has ended, and Disable resets all of this for the next time.
 */
#include "economy/upgrades/LevelRecordUnlocker.h"

#include <algorithm>

#include "economy/upgrades/LevelUpgradeRecord.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "economy/upgrades/UpgradeLocks.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"

static const ContentKind<LevelRecordUnlocker> levelRecordUnlockerKind;

static constexpr double BetweenTwo = 0.4; // seconds

void LevelRecordUnlocker::Wake() {
    _screen = Owner().Find<LevelUpgradeScreen>();
    _lifetime.Add(_screen->AnimationEnded.Subscribe([this] { _hasOpened = true; }));
}

void LevelRecordUnlocker::Disable() {
    _hasOpened = _isAnimating = false;
    _dataQueue.clear();
}

LevelUpgradeRecord* LevelRecordUnlocker::RecordOf(const BaseLevelUpgrade& upgrade) const {
    const auto& all = _screen->Records();
    const auto record = std::ranges::find(all, &upgrade, &LevelUpgradeRecord::BaseLevelUpgrade);
    return record == all.end() ? nullptr : *record;
}

bool LevelRecordUnlocker::IsVisible(const LevelUpgradeRecord& record) const {
    // The middle decides: a record cut off at the edge still counts while its middle is inside.
    return _screen->_scrollRect->Owner().Find<Rect>()->Contains(record.Owner().Find<Rect>()->MiddleOnScreen());
}

void LevelRecordUnlocker::CheckAllRecords() {
    if (!isOn) return;
    UpgradeLocks& locks = _needs->mLevelUpgrades.Locks();
    for (const BaseLevelUpgrade* upgrade : locks.Targets()) {
        LevelUpgradeRecord* record = RecordOf(*upgrade);
        if (!record) continue;
        const bool isEnough = locks.IsEnoughPower(*upgrade), isLocked = locks.IsLocked(*upgrade);
        // An upgrade out of sight stays locked although the power suffices, until a later check
        // finds its record in view.
        if (isLocked && isEnough && _hasOpened && IsVisible(*record)) {
            // Unlocked before the animation, so the next check does not queue the same upgrade
            // twice.
            locks.SetLocked(*upgrade, false);
            _dataQueue.push_back(upgrade);
        } else if (!isLocked && !isEnough) {
            locks.SetLocked(*upgrade, true);
            // It may have been waiting for its animation, which would now show an opening that no
            // longer holds.
            std::erase(_dataQueue, upgrade);
            record->UpdateLockedState();
        }
    }
    // The exchange lets a single routine run. Upgrades queued meanwhile are taken up by its loop.
    if (!_dataQueue.empty() && !std::exchange(_isAnimating, true)) StartRoutine("open upgrades", AnimateQueue());
}

Task<> LevelRecordUnlocker::AnimateQueue() {
    while (!_dataQueue.empty()) {
        const BaseLevelUpgrade* next = _dataQueue.front();
        _dataQueue.pop_front();
        // Looked up anew, since the records may have changed during the pause. Three queued
        // upgrades start at 0, 0.4 and 0.8 seconds.
        if (LevelUpgradeRecord* record = RecordOf(*next)) record->AnimateUnlock();
        co_await Seconds{BetweenTwo};
    }
    _isAnimating = false;
}
