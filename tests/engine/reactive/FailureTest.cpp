#include "engine/reactive/Failure.h"

#include <gtest/gtest.h>

#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "support/LogLines.h"

namespace {

enum class Where { Start, Update, LateUpdate, Routine, Task, AwaitedTask, Handler, Tween, Count };

struct Failing : Component {
    std::function<void()> fail;
    Where where = Where::Start;
    Signal<> signal;
    Subscription subscription;

    void FailAt(Where here) const {
        if (here == where) fail();
    }
    void Enable() override {
        subscription = signal.Subscribe([this] { FailAt(Where::Handler); });
        StartRoutine("routine", Wait(*this, Where::Routine));
        In().tasks.Start("task", In().life.Token(), Wait(*this, Where::Task));
        In().tasks.Start("waiting task", In().life.Token(), WaitForAnother(*this));
    }
    void Start() override { FailAt(Where::Start); }
    void Update() override {
        FailAt(Where::Update);
        signal.Raise();
    }
    void LateUpdate() override { FailAt(Where::LateUpdate); }
    static Task<> Wait(Ref<Failing> self, Where here) {
        co_await Frames{1};
        self->FailAt(here);
    }
    static Task<> WaitForAnother(Ref<Failing> self) { co_await Wait(self, Where::AwaitedTask); }
};

// A failure stops only what failed, but wrong content ends the game, wherever it shows.
TEST(Failure, OnlyAFatalErrorLeavesTheStep) {
    for (int where = 0; where < static_cast<int>(Where::Count); ++where) {
        SCOPED_TRACE(where);
        for (const bool isFatal : {false, true}) {
            const LogLines log;
            Clock clock;
            PhaseList phases;
            Container process;
            Scenes scenes(clock, phases, process);
            Tweens tweens(clock);
            phases.Add(Phase::Motion, [&] { tweens.Step(); });
            auto& failing = scenes.Add("Park").Root().AddChild("Bar").Add<Failing>();
            failing.where = static_cast<Where>(where);
            failing.fail = [isFatal] {
                if (isFatal) throw FatalError("Bar.json:3: no such drink");
                throw std::runtime_error("out of ice");
            };
            tweens.Wait(0.01).Then([&] { failing.FailAt(Where::Tween); });
            const auto play = [&] {
                for (int i = 0; i < 5; ++i) scenes.Step();
            };
            if (isFatal) {
                EXPECT_THROW(play(), FatalError);
            } else {
                EXPECT_NO_THROW(play());
                EXPECT_TRUE(log.Has("failed: out of ice"));
            }
        }
    }
}

// What fails while the game ends doesn't take the place of the reason.
TEST(Failure, TheFirstFatalErrorIsTheOneThatIsTold) {
    struct Leaving {
        const Signal<>& signal;
        ~Leaving() { signal.Raise(); }
    };
    const LogLines log;
    const Signal<> signal;
    const Subscription last = signal.Subscribe([] { throw FatalError("second"); });
    try {
        const Leaving leaving{signal};
        throw FatalError("first");
    } catch (const FatalError& told) {
        EXPECT_STREQ(told.what(), "first");
    }
    EXPECT_TRUE(log.Has("second"));
}

} // namespace
