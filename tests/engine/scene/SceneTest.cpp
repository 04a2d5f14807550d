#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"

namespace {

struct Story {
    std::string text;
};

struct Witness : Component {
    void Construct(Story& s) {
        story = &s;
        Tell("construct");
    }
    static constexpr auto Inject = &Witness::Construct;
    void Wake() override { Tell("wake"); }
    void Enable() override { Tell("enable"); }
    void Start() override { Tell("start"); }
    void Update() override { Tell("update"); }
    void Disable() override { Tell("disable"); }
    void OnDestroy() override { Tell("destroy"); }
    void Tell(const char* what) const { story->text += Owner().name + " " + what + ", "; }
    Story* story = nullptr;
};

struct SceneTest : testing::Test {
    Clock clock;
    PhaseList phases;
    Container process;
    Story story;
    Scenes scenes{clock, phases, process};
    Scene& scene = (process.Bind(story), scenes.Add("Park"));

    std::string Told() { return std::exchange(story.text, {}); }
};

TEST_F(SceneTest, EverybodyIsInjectedBeforeAnybodyWakes) {
    Object& a = scene.Root().AddChild("a", false);
    a.Add<Witness>();
    Object& b = a.AddChild("b", false);
    b.Add<Witness>();
    a.SetActive(true);
    EXPECT_EQ(Told(), "a construct, b construct, a wake, a enable, ");
    scenes.Step();
    EXPECT_EQ(Told(), "a start, a update, ");
    b.SetActive(true);
    a.Destroy();
    EXPECT_EQ(Told(), "b wake, b enable, ");
    scenes.Step();
    EXPECT_EQ(Told(), "b start, a update, b update, a disable, b disable, b destroy, a destroy, ");
}

struct Suicidal : Component {
    void Update() override {
        for (const auto& sibling : Owner().Parent()->Children()) sibling->Destroy();
        Owner().Parent()->AddChild("late").Add<Suicidal>();
    }
};

TEST_F(SceneTest, ObjectsMayComeAndGoWhileAllAreUpdated) {
    for (int i = 0; i < 3; ++i) scene.Root().AddChild("x").Add<Suicidal>();
    for (int i = 0; i < 5; ++i) scenes.Step();
    EXPECT_LE(scene.Root().Children().size(), 4u);
}

Task<> Hold(Ref<Object> object, std::string& story) {
    struct Last {
        Ref<Object> object;
        std::string& story;
        ~Last() { story += object ? "before" : "after"; }
    } const last{object, story};
    co_await Seconds{10};
}

TEST_F(SceneTest, TasksEndBeforeTheObjectsTheyMayTouch) {
    std::string order;
    scene.tasks.Start("hold", scene.life.Token(), Hold(scene.Root().AddChild("x"), order));
    scenes.Remove(scene);
    EXPECT_EQ(order, "before");
}

TEST_F(SceneTest, ARoutineStopsWithItsComponent) {
    std::string order;
    Object& object = scene.Root().AddChild("x");
    object.Add<Component>().StartRoutine("hold", Hold(object, order));
    object.SetActive(false);
    scenes.Step();
    EXPECT_EQ(order, "before");
}

TEST_F(SceneTest, AReferenceIsEmptyOnceTheThingIsGone) {
    Ref<Object> object = scene.Root().AddChild("x");
    object->Destroy();
    EXPECT_TRUE(object);
    scenes.Step();
    EXPECT_FALSE(object);
    EXPECT_THROW(object->SetActive(true), std::logic_error);
}

TEST_F(SceneTest, PosesFollowTheTree) {
    Object& parent = scene.Root().AddChild("parent");
    Object& child = parent.AddChild("child");
    parent.SetLocalPosition({10, 0, 0});
    parent.SetLocalRotation(Turned({0, 90, 0}));
    child.SetLocalPosition({0, 0, 2});
    EXPECT_NEAR(glm::distance(child.Position(), Vec3(12, 0, 0)), 0, 1e-5);
    child.SetParent(scene.Root(), true);
    EXPECT_NEAR(glm::distance(child.Position(), Vec3(12, 0, 0)), 0, 1e-5);
    const Vec3 angles = AnglesOf(Turned({20, 30, 40}));
    EXPECT_NEAR(glm::distance(angles, Vec3(20, 30, 40)), 0, 1e-3);
}

struct Till {
    static constexpr bool IsPerScene = true;
};

TEST_F(SceneTest, OneBesideAnotherSharesWhatIsNotPerScene) {
    Scene& street = scenes.Add("Street", &scene);
    Story& theirs = street.container.Make<Story>();
    scene.container.Make<Till>();
    scene.container.Make<int>(5);
    EXPECT_EQ(&street.container.Get<int>(), &scene.container.Get<int>());
    EXPECT_EQ(&street.container.Get<Story>(), &theirs);
    EXPECT_FALSE(street.container.Has<Till>());
    EXPECT_TRUE(Container(&scene.container).Has<Till>()) << "a part of the same scene";
    scene.Root().AddChild("park").Add<Witness>();
    scenes.Remove(scene);
    EXPECT_TRUE(scenes.All().empty());
}

struct Shop;
struct Wallet {
    void Construct(Shop& s) { shop = &s; }
    static constexpr auto Inject = &Wallet::Construct;
    Shop* shop = nullptr;
};
struct Shop {
    void Construct(Wallet& w) { wallet = &w; }
    static constexpr auto Inject = &Shop::Construct;
    Wallet* wallet = nullptr;
};
struct ToyShop : Shop {
    using Super = Shop;
    void ConstructToys(Wallet&) { sawWallet = wallet != nullptr; }
    static constexpr auto Inject = &ToyShop::ConstructToys;
    bool sawWallet = false;
};

TEST(Container, InjectsCyclesAndBasesFirst) {
    Container container;
    Shop& shop = container.Make<Shop>();
    Wallet& wallet = container.Make<Wallet>();
    container.InjectAll();
    EXPECT_EQ(shop.wallet, &wallet);
    EXPECT_EQ(wallet.shop, &shop);
    ToyShop toys;
    container.Inject(toys);
    EXPECT_TRUE(toys.sawWallet);
    EXPECT_THROW(container.Get<Story>(), std::logic_error);
}

} // namespace
