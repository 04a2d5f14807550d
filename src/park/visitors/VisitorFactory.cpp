/*
 * Spawns common visitors without a choice of factories. AddNewVisitors starts a task under the
 * session's token, which takes a visitor from the pool at each interval, places it at the level's
 * spawn point and wakes its parts. Which template is used depends on a random draw and on how many
 * visitors are idle. All calls need the pointers that Construct stores.
 */
#include "park/visitors/VisitorFactory.h"

#include "core/ParkSession.h"
#include "engine/frame/Random.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/IPoolResetable.h"
#include "park/game/MGame.h"
#include "park/levels/Level.h"
#include "park/visitors/MVisitorPool.h"
#include "park/visitors/VisitorInfo.h"

static constexpr Vec3 DefaultSpawnPoint{0, 0, -27}; // while there is no level

void VisitorFactory::Construct(const MGame& game, Scene& scene, const ParkSession& session, Random& random,
                               MVisitorPool& pool, const VisitorFactoryConfig& config) {
    _game = &game;
    _scene = &scene;
    _session = &session;
    _random = &random;
    _pool = &pool;
    _config = &config;
}

void VisitorFactory::AddNewVisitors(int amount, double spawnInterval) {
    if (amount > 0) _scene->tasks.Start("new visitors", _session->Token(), Trickle(amount, spawnInterval));
}

Task<> VisitorFactory::Trickle(int amount, double interval) {
    // The wait comes after each spawn: three visitors at an interval of 2 appear at 0, 2 and 4
    // seconds, and the task ends at 6.
    for (int i = 0; i < amount; ++i) {
        SpawnVisitor();
        co_await Seconds{interval};
    }
}

void VisitorFactory::SpawnVisitor() {
    const VisitorInfo& visitor = _pool->GetPooledVisitor(GetVisitorPrefab());
    Object& object = visitor.Owner();
    object.name = "Visitor " + std::to_string(_random->Index("VisitorName", 100));
    // Local position and rotation count from the parent, so the root is set first. The rotation is
    // the identity and removes the direction in which a reused visitor last faced.
    object.SetParent(_scene->Root(), false);
    object.SetLocalPosition(SpawnPoint());
    object.SetLocalRotation({1, 0, 0, 0});
    object.SetActive(true);
    if (CharacterAnimator* animator = visitor.CharacterInfo->Animator) animator->Subscribe();
    for (IPoolResetable* part : object.FindAllBelow<IPoolResetable>()) part->PoolSpawn();
}

Vec3 VisitorFactory::SpawnPoint() const {
    const Level* level = _game->CurrentLevel.Get();
    return level ? level->SpawnPoint->Position() : DefaultSpawnPoint;
}

const Template& VisitorFactory::GetVisitorPrefab() {
    const auto& all = _config->_commonPrefabs;
    const Template& drawn = *_random->Pick("VisitorPrefab", all).it;
    // An idle visitor of the drawn kind is reused at once; the count over all kinds matters only
    // when there is none.
    if (_pool->IdleAmount(drawn) > 0) return drawn;
    std::vector<const Template*> idle;
    int amount = 0;
    for (const auto& prefab : all) {
        if (_pool->IdleAmount(*prefab.it) > 0) idle.push_back(prefab.it);
        amount += _pool->IdleAmount(*prefab.it);
    }
    // Once many wait to come again, nobody new is made, or their number would never stop growing.
    return amount < static_cast<int>(all.size()) ? drawn : *_random->Pick("VisitorPrefab", idle);
}
