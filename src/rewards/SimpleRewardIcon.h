#pragma once
#include "core/pool/PooledBehaviour.h"
#include "rewards/IRewardIcon.h"

class MPool;
class Rect;
class Templates;

// The picture of a reward, from the pool, in the middle of where it is put. Each reward has its own, in
// assets/widgets/rewards/.
class SimpleRewardIcon : public PooledBehaviour, public IRewardIcon {
public:
    Rect* _mainRect = nullptr;

    static SimpleRewardIcon& Get(const ::Reward& reward, MPool& pool, Templates& templates, Object& parent);

    const ::Reward* Reward() const override { return _reward; }
    Rect& MainRect() const { return *_mainRect; }
    void OnSpawnFromPool() override;
    void OnReturnToPool() override;

private:
    const ::Reward* _reward = nullptr;
};
BOOST_DESCRIBE_STRUCT(SimpleRewardIcon, (PooledBehaviour), (_mainRect))
