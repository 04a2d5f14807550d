/*
 * Brings visitors into the park. The container hands out the factory in use, whose AddNewVisitors
 * starts a task that spawns one visitor per interval. For each, a template is drawn with regard to
 * who is idle in the pool, and the pooled visitor is named, placed, activated and told that it has
 * spawned. The config supplies the templates to draw from.
 */
#include "park/visitors/VisitorFactories.h"

#include <spdlog/spdlog.h>

#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/IPoolResetable.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/visitors/MVisitorPool.h"
#include "park/visitors/VisitorInfo.h"

static const ServiceKind<BaseVisitorFactoryContainer> visitorFactoriesKind;
static const ServiceKind<VisitorFactoryConfig> visitorFactoryConfigKind;

void VisitorFactoryConfig::Construct(Templates& templates) {
    for (const std::string& guest : templates.NamesIn("people/visitors"))
        _commonPrefabs.push_back({&templates.Get(guest)});
    // The last part of the path links the two folders: characters/guests/a needs
    // people/visitors/a. A missing partner is just logged, and loading goes on.
    for (const std::string& look : templates.NamesIn("characters/guests"))
        if (const std::string guest = "people/visitors" + look.substr(look.rfind('/')); !templates.Exists(guest))
            spdlog::error("nobody who looks like {} ever comes: there is no {}", look, guest);
}

VisitorInfo& BaseVisitorFactory::SpawnVisitor() {
    VisitorInfo& visitor = _needs.pool.GetPooledVisitor(GetVisitorPrefab());
    Object& object = visitor.Owner();
    // The number is drawn at random, so two visitors can bear the same name; it doesn't identify
    // anybody.
    object.name = VisitorName() + " " + std::to_string(_needs.random.Index("VisitorName", 100));
    object.SetParent(_needs.scene.Root(), false);
    // The place is set before the object becomes active, so whatever starts with it doesn't see
    // the spot where the last visit ended.
    object.SetLocalPosition(SpawnPoint());
    object.SetLocalRotation({1, 0, 0, 0});
    object.SetActive(true);
    if (CharacterAnimator* animator = visitor.CharacterInfo->Animator) animator->Subscribe();
    for (IPoolResetable* part : object.FindAllBelow<IPoolResetable>()) part->PoolSpawn();
    return visitor;
}

void CommonVisitorFactory::AddNewVisitors(int amount, float spawnInterval, bool) {
    // Zero and negative amounts start nothing, which callers use: the spawner passes the plain
    // difference when the allowed number falls.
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
    const auto& all = _needs.config._commonPrefabs;
    const Template& drawn = *_needs.random.Pick("VisitorPrefab", all).it;
    if (_needs.pool.IdleAmount(drawn) > 0) return drawn;
    // Reached when the drawn template has nobody idle. With five templates and four idle visitors
    // in all, a new one of the drawn kind may be made; with five idle, one of the idle kinds is
    // picked instead, and that list can't be empty then.
    std::vector<const Template*> idle;
    int amount = 0;
    for (const auto& prefab : all) {
        if (_needs.pool.IdleAmount(*prefab.it) > 0) idle.push_back(prefab.it);
        amount += _needs.pool.IdleAmount(*prefab.it);
    }
    // Once many wait to come again, nobody new is made, or their number would never stop growing.
    return amount < static_cast<int>(all.size()) ? drawn : *_needs.random.Pick("VisitorPrefab", idle);
}

void BaseVisitorFactoryContainer::Construct(MGame& game, Scene& scene, ParkSession& session, Random& random,
                                            MVisitorPool& pool, const VisitorFactoryConfig& config) {
    _commonVisitorFactory.emplace(VisitorFactoryNeeds{game, scene, session, random, pool, config});
}

BaseVisitorFactory& BaseVisitorFactoryContainer::GetVisitorFactory() {
    // The common factory steps in whenever none is set, also after SetFactory was given null.
    // Construct must have run before, as it creates that factory.
    if (!_visitorFactory) SetFactory(&*_commonVisitorFactory);
    return *_visitorFactory;
}

void BaseVisitorFactoryContainer::SetFactory(BaseVisitorFactory* factory) {
    // Setting the same factory again must not subscribe it twice. On a real change the old one
    // lets go before the new one subscribes, so the two never listen together through this
    // container.
    if (factory == _visitorFactory) return;
    if (_visitorFactory) _visitorFactory->UnSubscribe();
    _visitorFactory = factory;
    if (factory) factory->Subscribe();
}
