/*
 * Plays the animation of a newly unlocked card slot when the upgrade screen first opens. The level
 * is read once in Construct; it picks the slot and names the saved key, so each level has its own
 * lesson.
 */
#include "tutorials/street/MetaSlotTutorial.h"

#include "economy/upgrades/LevelUpgradeScreen.h"
#include "engine/scene/Object.h"
#include "meta/balance/CoreLevel.h"
#include "meta/cards/MetaConfig.h"
#include "meta/slots/MetaCardSlot.h"
#include "meta/slots/MetaCardsPanel.h"
#include "park/levels/RunningLevel.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "ui/base/MUI.h"

static const TutorialKind<MetaSlotTutorial> metaSlotTutorialKind;

static std::string EndedKeyOf(int level) { return "MetaSlotIsEnded_" + std::to_string(level); }

void MetaSlotTutorial::Construct() {
    _upgrades = _needs->mUI.GetWindow<LevelUpgradeScreen>();
    _level = GetCoreLevel(_needs->prefsManager);
}

bool MetaSlotTutorial::IsNotEnded() const {
    // Level 0 has no lesson, and the level must stay below SlotsAmount: with 4 slots, levels 1 to
    // 3 qualify.
    return _needs->runningLevel.UseMeta && _level > 0 && _level < MetaConfig::SlotsAmount &&
           !_needs->prefsManager.HasKey(EndedKeyOf(_level));
}

void MetaSlotTutorial::Subscribe() {
    Disposable.Add(_upgrades->BaseOpened.SubscribeOnce([this](Window*) { Animate(); }));
}

void MetaSlotTutorial::Animate() const {
    // Saved first, so the lesson counts as done even if no slot unlocks at this level.
    _needs->prefsManager.SetInt(EndedKeyOf(_level), 1);
    for (const Ref<MetaCardSlot>& slot : _upgrades->Owner().FindBelow<MetaCardsPanel>()->Slots())
        if (slot->UnlockLevel() == _level) slot->Animate();
}
