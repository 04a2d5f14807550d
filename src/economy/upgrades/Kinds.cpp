/*
 * Registers the component kinds of the upgrade screens and their buttons in one call.
 */
#include "analytics/MAnalytics.h"
#include "core/GameKinds.h"
#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "economy/upgrades/HoldableBuyButton.h"
#include "economy/upgrades/LevelUpgradeRecord.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "economy/upgrades/UpgradeMenuButton.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "saves/GameStats.h"
#include "saves/LevelStats.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"

// Each kind is a template instantiated here, so a new component needs its header included above as
// well as its own line below. LevelRecordUnlocker is not in the list, as it has a static
// ContentKind in its own file.
void AddUpgradeKinds(Kinds& kinds) {
    kinds.Kind<BuyButton>();
    kinds.Kind<HoldableBuyButton>();
    kinds.Kind<LevelUpgradeRecord>();
    kinds.Kind<LevelUpgradeScreen>();
    kinds.Kind<UnlockBuyButton>();
    kinds.Kind<UpgradeMenuButton>();
    kinds.Kind<UpgradeReactor>();
}
