/*
 * Checks when a system hears of the infos in its scene, with attention to slow starts and to
 * switching on and off in between. The test system writes a story, a plus and the name for each
 * info that comes and a minus for each that goes, so one text shows both order and repeats.
 */
#include <gtest/gtest.h>

#include "core/Process.h"
#include "core/systems/BaseSystem.h"

namespace {

struct AInfo : BaseInfo<AInfo> {};
struct BInfo : BaseInfo<BInfo> {
    // Holds back the info's registration for the delay, so a test can switch it off in the
    // meantime.
    Task<> OnInfoEnable() override { co_await Seconds{delay}; }
    double delay = 0;
};

struct STeller : BaseSystem<AInfo, BInfo>, ISystemWithUpdate {
    std::string story;
    int updates = 0;
    double enabling = 0;
    std::function<void()> atFirst;

private:
    Task<> OnSystemEnable() override {
        if (enabling > 0) co_await Seconds{enabling};
    }
    void OnInfoRegistered(AInfo& info) override {
        story += "+" + info.Owner().name;
        // Emptied before it is called: adding an info from inside leads back here, and it must not
        // run twice.
        if (const auto then = std::exchange(atFirst, nullptr)) then();
    }
    void OnInfoRemoved(AInfo& info) override { story += "-" + info.Owner().name; }
    void OnUpdate(float) override { ++updates; }
};

struct SystemsTest : testing::Test {
    Process process{testing::TempDir()};
    Scene& scene = process.scenes.Add("Park");
    // Starts switched off so that a test can set the delay first.
    Object& system = scene.Root().AddChild("system", false);
    STeller& teller = system.Add<STeller>();

    SystemsTest() { process.park.Begin(scene.life.Token()); }
    AInfo& Add(const std::string& name) { return scene.Root().AddChild(name).Add<AInfo>(); }
    void Run(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) process.scenes.Step();
    }
};

TEST_F(SystemsTest, ASlowSystemHearsOfThoseStillThereOnceItIsReady) {
    Add("A");
    AInfo& b = Add("B");
    teller.enabling = 2;
    system.SetActive(true);
    Run(1);
    Add("C");
    Run(0.5);
    b.Owner().SetActive(false);
    // B has come and gone before the system was ready, so the story will name it neither with a
    // plus nor with a minus.
    EXPECT_EQ(teller.story, "");
    EXPECT_EQ(teller.updates, 0);
    Run(0.5);
    EXPECT_EQ(teller.story, "+A+C");
    // The step that makes the system ready already updates it.
    EXPECT_EQ(teller.updates, 1);
}

TEST_F(SystemsTest, AReadySystemHearsAtOnceAndAgainWhenItIsEnabledAnew) {
    system.SetActive(true);
    AInfo& a = Add("A");
    EXPECT_EQ(teller.story, "+A");
    a.SetEnabled(false);
    a.SetEnabled(true);
    Add("B");
    system.SetActive(false);
    system.SetActive(true);
    // Switching an info off gives a minus, switching off the system gives none. When it comes back
    // it hears of both infos again.
    EXPECT_EQ(teller.story, "+A-A+A+B+A+B");
}

TEST_F(SystemsTest, SwitchedOffBeforeItWasReadyItStillHearsOfEachOnce) {
    Add("A");
    teller.enabling = 1;
    system.SetActive(true);
    system.SetActive(false);
    system.SetActive(true);
    Run(1.5);
    // Two enables were begun, but just one of them may end in telling.
    EXPECT_EQ(teller.story, "+A");
}

TEST_F(SystemsTest, WhoComesWhileItHearsOfTheOthersIsNotMissed) {
    Add("A");
    Add("B");
    teller.atFirst = [this] { Add("C"); };
    system.SetActive(true);
    // C is told from within the telling of A, so it comes before B and isn't repeated afterwards.
    EXPECT_EQ(teller.story, "+A+C+B");
}

TEST_F(SystemsTest, NothingIsReadyOnceTheParkHasEnded) {
    process.park.End();
    system.SetActive(true);
    Add("A");
    Run(0.1);
    EXPECT_EQ(teller.story, "");
    EXPECT_FALSE(teller.Initialized().Get());
}

TEST_F(SystemsTest, AnInfoSwitchedOffWhileItPreparesIsNeverListed) {
    Object& object = scene.Root().AddChild("b", false);
    object.Add<BInfo>().delay = 1;
    object.SetActive(true);
    Run(0.5);
    // Half of the one-second delay has passed. The second that follows would be enough to list it
    // if the wait went on.
    object.SetActive(false);
    Run(1);
    EXPECT_EQ(process.infos.OfType<BInfo>().Count(), 0u);
}

} // namespace
