#include "core/GameKinds.h"
#include "core/ParkSession.h"
#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "economy/income/IncomeBoosts.h"
#include "engine/content/Templates.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "park/game/MGame.h"
#include "saves/GameStats.h"
#include "saves/LevelStats.h"
#include "saves/MRemoteConfig.h"
#include "ui/base/MUI.h"
#include "ui/hud/BottomGameScreenPanel.h"
#include "ui/hud/GameScreen.h"
#include "ui/hud/GemsUI.h"
#include "ui/hud/IncomeBuffPreview.h"
#include "ui/hud/LevelProgressBar.h"
#include "ui/hud/MoneyUI.h"
#include "ui/hud/MoneyUIInfoPanel.h"
#include "ui/hud/SparkleBurst.h"
#include "ui/hud/StarsUIAnimator.h"
#include "ui/hud/TicketsUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/MCamera.h"
#include "view/input/Fingers.h"

void AddMainScreenKinds(Kinds& kinds) {
    kinds.Kind<GameScreen>();
    kinds.Kind<MoneyUI>();
    kinds.Kind<MoneyUIInfoPanel>();
    kinds.Kind<IncomeBuffPreview>();
    kinds.Kind<GemsUI>();
    kinds.Kind<TicketsUI>();
    kinds.Kind<LevelProgressBar>();
    kinds.Kind<BottomGameScreenPanel>();
    kinds.Kind<StarsUIAnimator>();
    kinds.Kind<StarsBlock>();
    kinds.Kind<SparkleBurst>();
}
