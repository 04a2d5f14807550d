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

MetaSlotTutorial::MetaSlotTutorial(TutorialSystem& mainTutorial, MUI& ui, PrefsManager& prefs,
                                   const RunningLevel& running)
    : BaseTutorial(mainTutorial),
      _upgrades(ui.GetWindow<LevelUpgradeScreen>()),
      _prefs(prefs),
      _useMeta(running.UseMeta),
      _level(GetCoreLevel(prefs)) {}

bool MetaSlotTutorial::IsNotEnded() const {
    return _useMeta && _level > 0 && _level < MetaConfig::SlotsAmount && !_prefs.HasKey(EndedKeyOf(_level));
}

void MetaSlotTutorial::Subscribe() {
    Disposable.Add(_upgrades.BaseOpened.SubscribeOnce([this](Window*) { Animate(); }));
}

void MetaSlotTutorial::Animate() const {
    _prefs.SetInt(EndedKeyOf(_level), 1);
    for (const Ref<MetaCardSlot>& slot : _upgrades.Owner().FindBelow<MetaCardsPanel>()->Slots())
        if (slot->UnlockLevel() == _level) slot->Animate();
}
