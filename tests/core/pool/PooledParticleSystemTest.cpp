#include "core/pool/PooledParticleSystem.h"

#include <gtest/gtest.h>

#include <fstream>

#include "core/Process.h"
#include "core/pool/MPool.h"
#include "core/pool/PFXParams.h"

namespace {

struct PooledParticleSystemTest : testing::Test {
    std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "effects-test";
    Process process{folder};
    Scene& scene = process.scenes.Add("Park");
    MPool& pool = scene.Root().AddChild("Pool").Add<MPool>();
    PFXParams effect;

    PooledParticleSystemTest() {
        std::filesystem::create_directories(folder);
        std::ofstream(folder / "Effect.json") << R"({
            "components": { "PooledParticleSystem": {}, "ParticleSystem": { "_lifetime": 1.5 } },
            "children": { "Long": { "components": { "ParticleSystem": { "_lifetime": [1, 3] } } } }
        })";
        std::ofstream(folder / "Nothing.json") << R"({ "components": { "PooledParticleSystem": {} } })";
        effect.Particle.it = &process.templates.Get("Effect");
    }
    void Run(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) process.scenes.Step();
    }
};

TEST_F(PooledParticleSystemTest, ReturnsOnceItsLongestParticleIsGoneAndPlaysAgain) {
    for (int use = 0; use < 2; ++use) {
        PooledParticleSystem& played = effect.Get(scene.Root(), pool);
        ASSERT_EQ(played._particleSystems.size(), 2);
        EXPECT_TRUE(played._particleSystems[1]->IsThrowing());
        Run(2.9);
        EXPECT_TRUE(played.IsActive());
        Run(0.2);
        EXPECT_FALSE(played.IsActive());
        EXPECT_FALSE(played._particleSystems[1]->IsAlive());
    }
    Object& window = scene.Root().AddChild("Window");
    effect.Get(window, pool);
    window.SetActive(false);
    Run(3.1);
    EXPECT_EQ(pool.GetFreeCount(effect.Particle.it), 1) << "closed while it played";
    EXPECT_EQ(pool.GetTotalCount(), 1);
}

TEST_F(PooledParticleSystemTest, AppearsWhereItsSettingsSay) {
    Object& parent = scene.Root().AddChild("Box");
    parent.SetPosition({10, 0, 0});
    parent.SetRotation(Turned({0, 90, 0}));
    parent.SetLocalScale(Vec3(2));
    effect.Position = {0, 1, 0};
    effect.Scale = {1, 0.5f, 1};

    const Object& loose = effect.GetWithoutParent(parent, pool).Owner();
    EXPECT_EQ(loose.Parent(), &pool.Owner());
    EXPECT_EQ(loose.LocalScale(), Vec3(2, 1, 2));
    EXPECT_NEAR(glm::distance(loose.Position(), Vec3(10, 2, 0)), 0, 1e-4);

    effect.UseLocalPosition = false;
    effect.UseLocalRotation = true;
    const Object& held = effect.Get(parent, pool).Owner();
    EXPECT_EQ(held.Parent(), &parent);
    EXPECT_NEAR(glm::distance(held.Position(), Vec3(0, 1, 0)), 0, 1e-4);
    EXPECT_NEAR(AnglesOf(held.Rotation()).y, 90, 1e-3);

    const Object& inWorld = effect.GetWorldSpace({5, 0, 0}, Turned({0, 0, 90}), Vec3(2), pool).Owner();
    EXPECT_NEAR(glm::distance(inWorld.Position(), Vec3(5, 1, 0)), 0, 1e-4); // its position is not turned
    EXPECT_EQ(inWorld.LocalScale(), Vec3(2, 1, 2));
}

TEST_F(PooledParticleSystemTest, AnEffectOfNothingIsAnError) {
    effect.Particle.it = &process.templates.Get("Nothing");
    EXPECT_THROW(effect.Get(scene.Root(), pool), std::logic_error);
}

} // namespace
