/*
 * Passes each level-up of the park on to the run and the cards, pays what a boss owes as soon as
 * saves may be written, and names the keys that the cards and slot lessons are saved under.
 */
#include "meta/park/SMeta.h"

#include "engine/content/ContentKind.h"
#include "meta/bossfight/BossFight.h"
#include "meta/cards/MetaInventory.h"
#include "meta/running/IdleRunningProgress.h"
#include "park/levels/MGame.h"
#include "saves/PrefsManager.h"

static const ContentKind<SMeta> sMetaKind;

void SMeta::Wake() {
    _lifetime.Add(_needs->mGame.LevelUpped.Subscribe([this] {
        _needs->idleRunningProgress.OnCoreLevelUpped();
        _needs->metaInventory.OnCoreLevelUpped();
    }));
    StartRoutine("what the boss owes", PayOwedReward());
}

// Once everybody listens, and what is paid can be kept: not while a copy from the cloud is taken.
Task<> SMeta::PayOwedReward() {
    // The wait ends at once when writing isn't blocked.
    co_await Until{[this] { return !_needs->prefsManager.BlockWriting; }};
    _needs->bossFight.PayOwedReward();
}

void SMeta::AddKeysTo(ApprovedKeys& keys) const {
    for (const MetaCardConfig& card : _needs->metaConfig.Cards()) keys.StringKeys.push_back(card._title);
    // Slot 0 gives "MetaSlotIsEnded_0". MetaChecker deletes these keys by the same spelling, so
    // both must change together.
    for (int slot = 0; slot < MetaConfig::SlotsAmount; ++slot)
        keys.IntKeys.push_back("MetaSlotIsEnded_" + std::to_string(slot));
}
