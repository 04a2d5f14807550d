/*
 * Plays the candy machine with real physics and checks what it grabs, where items lie and how long
 * it takes. Each test lays out items, lets them settle, then starts the grab as a coroutine and
 * runs the clock until it has delivered its result. Results depend on the seed, so the random
 * source is seeded in the fixture, and once more wherever rounds are compared.
 */
#include "candyshop/machine/CandyMachineController.h"

#include <gmock/gmock.h>

#include "candyshop/machine/CandyMachineQuestsConfig.h"
#include "core/audio/MAudio.h"
#include "core/pool/MPool.h"
#include "engine/content/Services.h"
#include "engine/motion/ShownMotion.h"
#include "engine/motion/Tweens.h"
#include "engine/world/physics/BodyBox.h"
#include "start/process/AddInterface.h"
#include "support/SavedGame.h"

namespace {

using Items = std::vector<CandyItemType>;

// The result goes into an optional, so that an empty catch can be told from a grab still under
// way. Both arguments must outlive the coroutine, which Grab ensures by waiting for it.
Task<> GrabInto(CandyMachineController& machine, std::optional<Items>* grabbed) {
    *grabbed = co_await machine.SuckTaskAsync();
}

struct CandyMachineControllerTest : testing::Test {
    static constexpr double Settles = 5; // seconds

    SavedGame game;
    // Built from the process of the game, so it has to be declared after it.
    CandyMachineQuestsConfig config{game.process->templates};
    Scene* scene = nullptr;
    CandyMachineController* machine = nullptr;

    CandyMachineControllerTest() {
        AddInterface(*game.process);
        MakeServices(game.process->container, "config/Services");
        game.process->random.Seed(1);
        Open({0, 0, 0});
    }
    // May be called repeatedly: the old scene goes first, and with it the machine the pointer
    // referred to. The services are put into the container before the machine is instantiated, and
    // its place is set before it becomes active.
    void Open(Vec3 place) {
        if (scene) game.process->scenes.Remove(*scene);
        scene = &game.process->scenes.Add("Bay");
        scene->container.Make<Tweens>(game.process->clock);
        MakeService<MAudio>(scene->container);
        scene->container.Bind(scene->Root().AddChild("Pool").Add<MPool>());
        Object& object = game.process->templates.Instantiate("levels/candyshop/MachineInside", scene->Root());
        object.SetPosition(place);
        object.SetActive(true);
        machine = object.Find<CandyMachineController>();
        game.Run(0.1);
    }
    Items Grab() {
        std::optional<Items> grabbed;
        scene->tasks.Start("grab", machine->WhileActive(), GrabInto(*machine, &grabbed));
        while (!grabbed) game.Run(Clock::UnscaledDeltaTime());
        return *grabbed;
    }
    // Positions are relative to the parent, so they can be compared between machines standing in
    // different places.
    std::vector<Vec3> Places() const { // of all that lies in the box
        std::vector<Vec3> places;
        for (const auto& item : machine->_floor->Owner().Children()) places.push_back(item->LocalPosition());
        return places;
    }
    void Look() const { // as whoever draws a picture
        scene->container.Get<Tweens>().Show();
        for (ShownMotion* motion : scene->All<ShownMotion>()) motion->Show(game.process->clock.GameTime());
    }
};

// Round 0 supplies the expected values, and the others must match them exactly, without tolerance.
// Each round moves the machine, plays 0, 1 or 2 other layouts first (0, 1, 2, 0, 1) and draws
// pictures in rounds 1 and 3; none of that may influence the physics.
TEST_F(CandyMachineControllerTest, GrabsTheSameFromTheSameSeedWhateverWasBefore) {
    std::vector<Vec3> lying, left;
    Items grabbed;
    for (int round = 0; round < 5; ++round) {
        Open({static_cast<float>(round) * -13.4f, 0, 0.3f * static_cast<float>(round)});
        for (int before = 0; before < round % 3; ++before) { // another game, broken off at once or later
            machine->GenerateLayout(config._superLayoutConfigs.at(static_cast<std::size_t>(before)));
            game.Run(before * 0.7);
        }
        machine->candyHand.flyDelta = 0;
        // Seeding comes after the earlier games and right before the layout, because those games
        // may have drawn a varying amount of random numbers.
        game.process->random.Seed(7);
        machine->GenerateLayout(config._layoutConfigs[3]);
        for (double passed = 0; passed < Settles; passed += 0.1) {
            game.Run(0.1);
            if (round % 2 == 1) Look();
        }
        const std::vector<Vec3> places = Places();
        const Items items = Grab();
        if (round == 0) {
            lying = places;
            grabbed = items;
            left = Places();
            EXPECT_GE(items.size(), 2U);
        }
        EXPECT_EQ(places, lying) << "in round " << round;
        EXPECT_EQ(items, grabbed) << "in round " << round;
        EXPECT_EQ(Places(), left) << "in round " << round;
    }
}

TEST_F(CandyMachineControllerTest, KeepsAllInItsBoxAndStill) {
    for (const CandyMachineLayoutConfig& layout : config._layoutConfigs) {
        machine->GenerateLayout(layout);
        std::size_t count = 0;
        for (const auto& floor : layout.floorSetup) count += static_cast<std::size_t>(floor.count);
        game.Run(Settles);
        for (int grab = 0; grab < 3; ++grab) {
            const std::vector<Vec3> places = Places();
            EXPECT_EQ(places.size(), count);
            for (const Vec3 place : places) {
                // Half the size is taken from the distance to the centre, so a negative value
                // means inside. With a size of 4, an item 1.5 away gives -0.5 and one 2.5 away
                // gives 0.5. The largest of the three axes decides.
                const Vec3 away = glm::abs(place - machine->_floor->_centre) - machine->_floor->_size / 2.f;
                EXPECT_LT(std::max({away.x, away.y, away.z}), 0) << place.x << ' ' << place.y << ' ' << place.z;
            }
            game.Run(0.5);
            // Places are compared by index with those of half a second earlier, which works
            // because no item is added or removed in between.
            for (std::size_t i = 0; const Vec3 place : Places())
                EXPECT_LT(glm::distance(place, places.at(i++)), 0.02) << "something still moves";
            // The box must hold exactly what was laid out less all that was grabbed, and the rest
            // needs time to settle again.
            count -= Grab().size();
            game.Run(Settles);
        }
    }
}

TEST_F(CandyMachineControllerTest, CarriesUpWhatItCaught) {
    machine->GenerateLayout(config._layoutConfigs[0]);
    game.Run(Settles);
    const Object& bunch = *machine->Owner().FindPath("Claw/Head/Bunch");
    Items shown;
    std::size_t hanging = 0;
    // The hanging items are counted inside the callback, since the bunch is emptied soon
    // afterwards and would show nothing once the grab is over.
    const Subscription catches = machine->CatchIsShown.Subscribe([&](const Items& caught) {
        shown = caught;
        hanging = bunch.Children().size();
    });
    const Items grabbed = Grab();
    EXPECT_EQ(shown, grabbed);
    EXPECT_EQ(hanging, grabbed.size());
    game.Run(1);
    EXPECT_THAT(bunch.Children(), testing::IsEmpty());
}

TEST_F(CandyMachineControllerTest, TakesItsTimeForEachItem) {
    machine->GenerateLayout({{{CandyItemType::Bomb, 4, 0, 0.1f}, {CandyItemType::Gem, 20, 0.2f, 1}}});
    game.Run(Settles);
    const double begin = game.process->clock.GameTime();
    const Items grabbed = Grab();
    // A fixed 3.7 seconds plus 0.1 for each item: five items should take 4.2, give or take 0.1.
    EXPECT_NEAR(game.process->clock.GameTime() - begin, 3.7 + 0.1 * static_cast<double>(grabbed.size()), 0.1);
    EXPECT_EQ(grabbed.front(), CandyItemType::Gem); // what lies on top comes first
    EXPECT_EQ(machine->candyState.Get(), CandyState::Idle);

    // An empty layout clears the box. The grab must still come to its end, and the arm back to its
    // length.
    machine->GenerateLayout({});
    EXPECT_THAT(Places(), testing::IsEmpty());
    EXPECT_THAT(Grab(), testing::IsEmpty());
    EXPECT_FLOAT_EQ(machine->candyHand.arm->LocalScale().y, 0.5f);
}

} // namespace
