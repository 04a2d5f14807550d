#include "analytics/MAnalytics.h"
#include "core/GameKinds.h"
#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/texts/Texts.h"
#include "economy/income/MIncome.h"
#include "economy/upgrades/HoldableBuyButton.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "park/game/MGame.h"
#include "saves/GameConfig.h"
#include "saves/GameStats.h"
#include "saves/LevelStats.h"
#include "ui/base/MUI.h"
#include "ui/base/SafeAreaHelper.h"
#include "ui/buildings/BuildingSkinCard.h"
#include "ui/buildings/BuildingUI.h"
#include "ui/buildings/UIBuildingSkinsWindow.h"
#include "ui/buildings/UIBuildingUnlockWindow.h"
#include "ui/buildings/UIBuildingUpgradeWindow.h"
#include "ui/queue/LockableButton.h"
#include "view/camera/MCamera.h"
#include "view/input/InputZoned.h"
#include "view/marks/ParkMarks.h"

void AddBuildingWindowKinds(Kinds& kinds) {
    kinds.Kind<BuildingMark>();
    kinds.Kind<BuildingSkinCard>();
    kinds.Kind<BuildingUnlockUI>();
    kinds.Kind<BuildingUpgradeUI>();
    kinds.Kind<UIBuildingSkinsWindow>();
    kinds.Kind<UIBuildingUnlockWindow>();
    kinds.Kind<UIBuildingUpgradeWindow>();
}
