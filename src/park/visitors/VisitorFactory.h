/*
 * Declares the list of visitor templates, read from a config, and a factory that draws from it to
 * spawn visitors one by one. Callers just ask for a number and an interval; pool, level and scene
 * are handled within.
 */
#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/frame/Task.h"

class MGame;
class MVisitorPool;
class ParkSession;
class Random;
class Scene;
class VisitorInfo;

// Who visits the parks, from assets/config/Visitors.json.
class VisitorFactoryConfig {
public:
    std::vector<TemplateOf<VisitorInfo>> _commonPrefabs;

    void Construct(Templates& templates) { templates.ReadInto(*this, "config/Visitors"); }
    static constexpr auto Inject = &VisitorFactoryConfig::Construct;
};
// Boost.Describe exposes the member under its own name, so renaming it also changes the name that
// generic code sees.
BOOST_DESCRIBE_STRUCT(VisitorFactoryConfig, (), (_commonPrefabs))

// Lets visitors into the park, anew or once more.
class VisitorFactory {
public:
    void Construct(const MGame& game, Scene& scene, const ParkSession& session, Random& random, MVisitorPool& pool,
                   const VisitorFactoryConfig& config);
    static constexpr auto Inject = &VisitorFactory::Construct;

    void AddNewVisitors(int amount, double spawnInterval); // one after the other, the first now

private:
    Task<> Trickle(int amount, double interval);
    void SpawnVisitor();
    Vec3 SpawnPoint() const;
    const Template& GetVisitorPrefab();

    // Null until Construct has run, and not owned: the objects must live as long as the factory is
    // used.
    const MGame* _game = nullptr;
    Scene* _scene = nullptr;
    const ParkSession* _session = nullptr;
    Random* _random = nullptr;
    MVisitorPool* _pool = nullptr;
    const VisitorFactoryConfig* _config = nullptr;
};
