#include "rewards/SimpleRewardIcon.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Rect.h"
#include "rewards/Reward.h"

static const ContentKind<SimpleRewardIcon> simpleRewardIconKind;

SimpleRewardIcon& SimpleRewardIcon::Get(const ::Reward& reward, MPool& pool, Templates& templates, Object& parent) {
    const TemplateOf<SimpleRewardIcon> look{&templates.Get("widgets/rewards/" + reward.Preview())};
    SimpleRewardIcon& icon = pool.Get(look, {.parent = &parent});
    icon._reward = &reward;
    return icon;
}

// Whoever had it before may have let it fly across the screen, and shrink.
void SimpleRewardIcon::OnSpawnFromPool() {
    PooledBehaviour::OnSpawnFromPool();
    _mainRect->SetAnchoredPosition(Vec2(0));
    _mainRect->Owner().SetLocalScale(Vec3(1));
}

void SimpleRewardIcon::OnReturnToPool() {
    _reward = nullptr;
    PooledBehaviour::OnReturnToPool();
}
