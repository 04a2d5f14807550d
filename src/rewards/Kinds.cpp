#include "analytics/MAnalytics.h"
#include "core/GameKinds.h"
#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "engine/content/Templates.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "rewards/RewardAnimator.h"
#include "saves/GameStats.h"
#include "saves/LevelStats.h"
#include "ui/base/BaseUI.h"

void AddRewardKinds(Kinds& kinds) {
    kinds.Kind<MoneyRewardAnimator>();
    kinds.Kind<GemRewardAnimator>();
    kinds.Kind<TicketsRewardAnimator>();
}
