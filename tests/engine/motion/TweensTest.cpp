/*
 * Moves a coin with tweens and checks its place and scale, and the words that handlers leave in
 * `story`. The tweens are stepped in the scene's Motion phase, so scenes.Step drives both the
 * clock and them, sixty steps to the second. Handlers and waiting tasks are called from within a
 * step or, when a test completes a tween by hand, from within that call. What a killed tween
 * leaves behind depends on its kind: a plain move stays where it is, one that leads back is
 * undone.
 */
#include "engine/motion/Tweens.h"

#include <gtest/gtest.h>

#include "engine/frame/Clock.h"
#include "engine/scene/Scenes.h"

namespace {

struct TweensTest : testing::Test {
    Clock clock;
    PhaseList phases;
    Container process;
    Scenes scenes{clock, phases, process};
    Scene& scene = scenes.Add("Park");
    Tweens tweens{clock};
    Object& coin = scene.Root().AddChild("coin");
    std::string story;
    TweensTest() {
        scene.phases.Add(Phase::Motion, [this] { tweens.Step(); });
    }

    void Steps(int count) {
        for (int i = 0; i < count; ++i) scenes.Step();
    }
    std::function<void()> Tell(std::string what) {
        // The word is copied, since the handler is called after Tell has returned.
        return [this, what] { story += what + " "; };
    }
    float X() const { return coin.LocalPosition().x; }
};

TEST_F(TweensTest, StartsFromWhatItFindsAndEndsOnTime) {
    tweens.Move(coin, {10, 0, 0}, 0.5).With(Ease::Linear).After(0.5).Then(Tell("landed"));
    // Moved after the call but before the delay ends: the tween takes its start, 8, when it begins
    // moving. Step 45 is half of the way to 10, step 60 the end.
    coin.SetLocalPosition({8, 0, 0});
    Steps(30);
    EXPECT_NEAR(X(), 8, 1e-5);
    Steps(15);
    EXPECT_NEAR(X(), 9, 1e-5);
    Steps(14);
    EXPECT_EQ(story, "");
    Steps(1);
    EXPECT_EQ(story, "landed ");
    EXPECT_EQ(X(), 10);
}

TEST_F(TweensTest, WhatANewSceneMovesDoesNotJumpAhead) {
    Steps(600);
    // Built on a clock that has already run ten seconds; it must count from now, or the move would
    // be over in its first step.
    Tweens late(clock);
    scene.phases.Add(Phase::Motion, [&late] { late.Step(); });
    late.Move(coin, {10, 0, 0}, 1).With(Ease::Linear);
    Steps(30);
    EXPECT_NEAR(X(), 5, 1e-4);
}

TEST_F(TweensTest, AZeroLengthOneEndsInTheNextStep) {
    scene.phases.Add(Phase::Updates, [this, made = false]() mutable {
        // Makes the wait in the first step and not again. Even without length it is not over in
        // the step that made it.
        if (!std::exchange(made, true)) tweens.Wait(0).Then(Tell("over"));
    });
    Steps(1);
    EXPECT_EQ(story, "");
    Steps(1);
    EXPECT_EQ(story, "over ");
}

TEST_F(TweensTest, KilledItStaysCompletedItArrives) {
    const Tween killed = tweens.Move(coin, {10, 0, 0}, 1).With(Ease::Linear).Then(Tell("never"));
    Steps(30);
    killed.Kill();
    Steps(60);
    EXPECT_NEAR(X(), 5, 1e-4);
    tweens.Move(coin, {20, 0, 0}, 1).Then(Tell("arrived"));
    // Puts the coin at its goal and calls the handler at once, without a step, whereas Kill above
    // dropped the handler.
    tweens.Complete(coin);
    EXPECT_EQ(X(), 20);
    EXPECT_EQ(story, "arrived ");
}

TEST_F(TweensTest, WhatIsForShowMovesForWhoeverLooks) {
    const Tween seen = tweens.Move(coin, {10, 0, 0}, 1).With(Ease::Linear).ForShow().Then(Tell("arrived"));
    Steps(30);
    // The steps count the time, but the coin waits for Show to be put in its place. The end is
    // written without Show, and so is the value at the Kill below: after 1 s of delay and half of
    // the way from 10 to 20 that is 15.
    EXPECT_LT(X(), 1);
    tweens.Show();
    EXPECT_NEAR(X(), 5, 1e-4);
    Steps(30);
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(story, "arrived ");

    const Tween killed = tweens.Move(coin, {20, 0, 0}, 1).With(Ease::Linear).ForShow().After(1);
    Steps(90);
    killed.Kill();
    EXPECT_NEAR(X(), 15, 1e-4) << "it stays where it would have been seen";
}

TEST_F(TweensTest, ItDiesWithWhatItMovesAndWithWhoWantedIt) {
    Object& owner = scene.Root().AddChild("owner");
    Component& window = owner.Add<Component>();
    tweens.Move(coin, {10, 0, 0}, 0.1).On(owner).Then(Tell("moved"));
    tweens.Wait(0.1).While(window.WhileActive()).Then(Tell("waited"));
    owner.SetActive(false);
    coin.Destroy();
    Steps(20);
    EXPECT_EQ(story, "");
}

TEST_F(TweensTest, SequencesKeepTheirOrderInEachRound) {
    const Sequence sequence = tweens.InOrder();
    sequence.Append(tweens.Move(coin, Axis::X, 6, 0.1).Then(Tell("there")))
        .Join(tweens.Wait(0.05).OnStart(Tell("go")))
        .Pause(0.1)
        .Call(Tell("ring"))
        .Append(tweens.Move(coin, Axis::X, 2, 0.1))
        .CallAt(0.05, Tell("half"))
        .Repeat(2)
        .Then(Tell("end"));
    // Two rounds of 0.1 + 0.1 + 0.1; the joined wait runs beside the first move and adds nothing.
    // The 17 steps below reach 0.283 s, past "half" at 0.05, "there" at 0.1 and "ring" at 0.2.
    EXPECT_NEAR(sequence.Length(), 0.6, 1e-6);
    Steps(17);
    EXPECT_EQ(story, "go half there ring ");
    EXPECT_NEAR(X(), 2, 0.2);
    Steps(3);
    EXPECT_LT(X(), 5) << "the second round starts where the first did";
    Steps(16);
    EXPECT_EQ(story, "go half there ring go half there ring end ");
    EXPECT_EQ(X(), 2);
    EXPECT_FALSE(sequence.IsPlaying());
}

TEST_F(TweensTest, BackAndForthForEver) {
    coin.SetLocalScale(Vec3(1));
    const Tween pulse = tweens.Scale(coin, Vec3(2), 0.5).With(Ease::Linear).Forever().BackAndForth();
    Steps(45);
    EXPECT_NEAR(coin.LocalScale().x, 1.5, 1e-4);
    Steps(15);
    EXPECT_NEAR(coin.LocalScale().x, 1, 1e-4);
    // 6000 steps are a hundred whole swings of 60, so the 30 more end at the far side. An error
    // that grew with the rounds would show here.
    Steps(6000 + 30);
    EXPECT_NEAR(coin.LocalScale().x, 2, 1e-4);
    EXPECT_TRUE(pulse.IsPlaying());
}

TEST_F(TweensTest, ASequenceBackAndForthMovesAllItsPartsInEachRound) {
    const Tween there = tweens.Move(coin, Axis::X, 6, 0.5).With(Ease::Linear).Then(Tell("there"));
    tweens.InOrder().Append(there).Append(tweens.Move(coin, Axis::Y, 6, 0.5)).BackAndForth().Repeat(3);
    for (int round = 0; round < 3; ++round) {
        // The middle round runs backwards: Y goes back for 30 steps first, so X is halfway at step
        // 45 instead of 15. The handler is called going forwards, hence two words for three
        // rounds.
        Steps(round == 1 ? 45 : 15);
        EXPECT_NEAR(X(), 3, 1e-4) << round;
        Steps(round == 1 ? 15 : 45);
    }
    EXPECT_EQ(story, "there there ");
}

TEST_F(TweensTest, AddedTurnsAddUp) {
    // Both turns change the same rotation, so each must add just its own share: 720 + 90 is 810,
    // which is 90 past two full turns. Likewise the moves give 1 + 2.
    tweens.TurnBy(coin, {0, 720, 0}, 1);
    tweens.TurnBy(coin, {0, 90, 0}, 0.5, Turning::AboutWorldAxes);
    tweens.MoveBy(coin, {1, 0, 0}, 0.5);
    tweens.MoveBy(coin, {2, 0, 0}, 1);
    Steps(60);
    EXPECT_NEAR(AnglesOf(coin.LocalRotation()).y, 90, 0.01);
    EXPECT_NEAR(X(), 3, 1e-5);
}

TEST_F(TweensTest, AFromValueCountsAtOnceAndAPunchComesBack) {
    // The goal is read before From sets the scale to 0.35, which happens in the call itself.
    tweens.Scale(coin, coin.LocalScale(), 0.2).From(Vec3(0.35f)).With({Ease::OutBack, 3});
    EXPECT_EQ(coin.LocalScale().x, 0.35f);
    Steps(12);
    EXPECT_EQ(coin.LocalScale().x, 1);
    tweens.PunchScale(coin, Vec3(0.4f), 0.4, 1);
    float most = 0;
    for (int i = 0; i < 24; ++i) Steps(1), most = std::max(most, coin.LocalScale().x);
    EXPECT_NEAR(most, 1.4, 0.02);
    EXPECT_EQ(coin.LocalScale().x, 1);
}

TEST_F(TweensTest, WhatLeadsBackIsBackHoweverItEnds) {
    const auto jump = [this] { return tweens.PunchScale(coin, Vec3(0.4f), 0.4, 1); };
    const auto swing = [this] { return tweens.Scale(coin, Vec3(1.4f), 0.2).BackAndForth().Forever(); };
    const auto jumpAmongOthers = [this, jump] { return tweens.InOrder().Pause(0.02).Append(jump()).Forever(); };
    for (const std::function<Tween()>& begin : {std::function<Tween()>(jump), {swing}, {jumpAmongOthers}})
        for (const bool isForShow : {false, true}) {
            const Tween moving = begin();
            if (isForShow) moving.ForShow();
            Steps(8);
            // Needed for the rounds with ForShow, whose scale would not be seen to grow without
            // it.
            tweens.Show();
            EXPECT_GT(coin.LocalScale().x, 1.1f);
            moving.Kill();
            EXPECT_EQ(coin.LocalScale().x, 1);
        }

    jump();
    Steps(8);
    // Begins while the coin is still enlarged; it must come back to the 1 the first jump began
    // from, not to the size it found.
    jump(); // from the midst of the one before
    Steps(30);
    EXPECT_EQ(coin.LocalScale().x, 1);

    Object& shell = scene.Root().AddChild("shell");
    tweens.PunchScale(shell, Vec3(0.4f), 0.4, 1).While(shell.Add<Component>().WhileActive());
    Steps(8);
    shell.SetActive(false);
    Steps(1);
    EXPECT_EQ(shell.LocalScale().x, 1);
}

TEST_F(TweensTest, TimeScaleStopsAllButUnscaledOnes) {
    clock.TimeScale = 0;
    tweens.Wait(0.1).Then(Tell("scaled"));
    tweens.Wait(0.1).Unscaled().Then(Tell("unscaled"));
    Steps(300);
    EXPECT_EQ(story, "unscaled ");
}

// The tween and the name are taken by value because the coroutine's frame outlives the call; the
// string must outlive the task.
Task<> Follow(Tween tween, std::string& story, std::string name) {
    co_await tween;
    story += name + " ";
}

TEST_F(TweensTest, ATaskGoesOnInTheCallThatCompletesIt) {
    const Tween landing = tweens.Wait(1), lost = tweens.Wait(1);
    scene.tasks.Start("follow", {}, Follow(landing, story, "landed"));
    const StartedTask waiting = scene.tasks.Start("follow", {}, Follow(lost, story, "lost"));
    landing.Complete();
    EXPECT_EQ(story, "landed ");
    lost.Kill();
    EXPECT_EQ(waiting.HowItWent(), TaskOutcome::Cancelled);
    // Awaiting a tween that is already completed goes straight on, inside Start.
    scene.tasks.Start("follow", {}, Follow(landing, story, "again"));
    EXPECT_EQ(story, "landed again ");

    // The handler throws, yet the tween counts as ended and its follower goes on.
    const Tween failing = tweens.Wait(0.1).Then([] { throw std::runtime_error("broken"); });
    scene.tasks.Start("follow", {}, Follow(failing, story, "all the same"));
    Steps(7);
    EXPECT_EQ(story, "landed again all the same ");
}

TEST_F(TweensTest, HandlersMayKillAndMakeOthers) {
    // Kills the wait on the coin that is due in the same step, so "killed" is not told, and adds a
    // hundred tweens while the others are being stepped. These end one step later, and ". " a
    // hundred times is 200 characters.
    tweens.Wait(0.1).Then([this] {
        tweens.Kill(coin);
        for (int i = 0; i < 100; ++i) tweens.Wait(0).Then(Tell("."));
    });
    tweens.Wait(0.1).On(coin).Then(Tell("killed"));
    tweens.Wait(0.1).Then([] { throw std::runtime_error("broken"); });
    Steps(6);
    EXPECT_EQ(story, "");
    Steps(1);
    EXPECT_EQ(story.size(), 200u);
}

} // namespace
