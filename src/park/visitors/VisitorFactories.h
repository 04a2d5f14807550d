/*
 * Declares who can visit and the exchangeable factories that let them in. The base class does the
 * spawning itself and asks its subclass for the name, the place and the template, while the
 * container keeps track of the factory in use and owns the common one as a fallback. Construct has
 * to come before the first request for a factory.
 */
#pragma once
#include <boost/describe.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/frame/Task.h"

class MGame;
class MVisitorPool;
class ParkSession;
class Random;
class Scene;
class VisitorInfo;

// Who visits the parks: all in assets/people/visitors/.
class VisitorFactoryConfig {
public:
    // Its size is also the limit of idle visitors from which CommonVisitorFactory stops making new
    // ones.
    std::vector<TemplateOf<VisitorInfo>> _commonPrefabs;

    void Construct(Templates& templates);
    static constexpr auto Inject = &VisitorFactoryConfig::Construct;
};

// Holds references only, so everything named here must outlive the factories that keep a copy.
struct VisitorFactoryNeeds {
    MGame& game;
    Scene& scene;
    ParkSession& session;
    Random& random;
    MVisitorPool& pool;
    const VisitorFactoryConfig& config;
};

// The factory of guests: decides who comes, where and how fast.
class BaseVisitorFactory {
public:
    explicit BaseVisitorFactory(const VisitorFactoryNeeds& needs) : _needs(needs) {}
    virtual ~BaseVisitorFactory() = default;

    virtual std::string VisitorName() const = 0;
    virtual void AddNewVisitors(int amount, float spawnInterval, bool vip) = 0; // one after the other, the first now
    virtual Vec3 SpawnPoint() const = 0;
    // SetFactory calls this when the factory comes into use and UnSubscribe when another or none
    // replaces it; a factory that listens to nothing can leave both empty.
    virtual void Subscribe() {}
    virtual void UnSubscribe() {}
    virtual const Template& GetVisitorPrefab() = 0;

    VisitorInfo& SpawnVisitor();

protected:
    static constexpr Vec3 DefaultSpawnPoint{0, 0, -27}; // while there is no level
    VisitorFactoryNeeds _needs;
};

class CommonVisitorFactory : public BaseVisitorFactory {
public:
    using BaseVisitorFactory::BaseVisitorFactory;
    std::string VisitorName() const override { return "Visitor"; }
    // The vip flag makes no difference here: the same common templates are drawn either way.
    void AddNewVisitors(int amount, float spawnInterval, bool vip) override;
    Vec3 SpawnPoint() const override;
    const Template& GetVisitorPrefab() override;

private:
    Task<> Trickle(int amount, float interval);
};

// The factory in use.
class BaseVisitorFactoryContainer {
public:
    void Construct(MGame& game, Scene& scene, ParkSession& session, Random& random, MVisitorPool& pool,
                   const VisitorFactoryConfig& config);
    static constexpr auto Inject = &BaseVisitorFactoryContainer::Construct;

    BaseVisitorFactory& GetVisitorFactory();
    void SetFactory(BaseVisitorFactory* factory);

private:
    // Not owned. It can point into _commonVisitorFactory of this same object, so the container
    // must stay where it is in memory.
    BaseVisitorFactory* _visitorFactory = nullptr;
    std::optional<CommonVisitorFactory> _commonVisitorFactory;
};
