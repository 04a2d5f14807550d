#include "park/visitors/VisitorFactories.h"

#include "core/ParkSession.h"
#include "engine/frame/Random.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/IPoolResetable.h"
#include "park/game/MGame.h"
#include "park/levels/Level.h"
#include "park/visitors/MVisitorPool.h"
#include "park/visitors/VisitorInfo.h"

VisitorInfo& BaseVisitorFactory::SpawnVisitor() {
    VisitorInfo& visitor = _needs.pool.GetPooledVisitor(GetVisitorPrefab());
    Object& object = visitor.Owner();
    object.name = VisitorName() + " " + std::to_string(_needs.random.Index("VisitorName", 100));
    object.SetParent(_needs.scene.Root(), false);
    object.SetLocalPosition(SpawnPoint());
    object.SetLocalRotation({1, 0, 0, 0});
    object.SetActive(true);
    if (CharacterAnimator* animator = visitor.CharacterInfo->Animator) animator->Subscribe();
    for (IPoolResetable* part : object.FindAllBelow<IPoolResetable>()) part->PoolSpawn();
    return visitor;
}

void CommonVisitorFactory::AddNewVisitors(int amount, float spawnInterval, bool) {
    if (amount > 0) _needs.scene.tasks.Start("new visitors", _needs.session.Token(), Trickle(amount, spawnInterval));
}

Task<> CommonVisitorFactory::Trickle(int amount, float interval) {
    for (int i = 0; i < amount; ++i) {
        SpawnVisitor();
        co_await Seconds{static_cast<double>(interval)};
    }
}

Vec3 CommonVisitorFactory::SpawnPoint() const {
    const Level* level = _needs.game.CurrentLevel.Get();
    return level ? level->SpawnPoint->Position() : DefaultSpawnPoint;
}

const Template& CommonVisitorFactory::GetVisitorPrefab() {
    return *_needs.random.Pick("VisitorPrefab", _needs.config._commonPrefabs).it;
}

BaseVisitorFactory& BaseVisitorFactoryContainer::GetVisitorFactory() {
    if (!_visitorFactory) SetFactory(&_commonVisitorFactory);
    return *_visitorFactory;
}

void BaseVisitorFactoryContainer::SetFactory(BaseVisitorFactory* factory) {
    if (factory == _visitorFactory) return;
    if (_visitorFactory) _visitorFactory->UnSubscribe();
    _visitorFactory = factory;
    if (factory) factory->Subscribe();
}
