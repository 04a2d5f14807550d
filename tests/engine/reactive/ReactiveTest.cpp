#include "engine/reactive/Reactive.h"

#include <gtest/gtest.h>

#include <string>

namespace {

TEST(Reactive, HandsOverTheCurrentValueThenRealChanges) {
    Reactive<int> value(1);
    std::string heard;
    Subscriptions all;
    all.Add(value.Subscribe([&](int v) { heard += std::to_string(v); }));
    value.Set(1);
    value.Set(2);
    value.Notify(2);
    all.Clear();
    value.Set(3);
    EXPECT_EQ(heard, "122");
}

TEST(Reactive, AnOlderReportEndsWhenAHandlerSetsANewerValue) {
    Reactive<int> value(0);
    std::string first, second;
    const auto a = value.Subscribe([&](int v) {
        first += std::to_string(v);
        if (v == 1) value.Set(2);
    });
    const auto b = value.Subscribe([&](int v) { second += std::to_string(v); });
    value.Set(1);
    EXPECT_EQ(first, "012");
    EXPECT_EQ(second, "02");
}

TEST(Signal, WhoComesDuringARaiseWaitsAndWhoLeavesIsNotCalled) {
    Signal<> signal;
    int late = 0, left = 0;
    Subscription leaver;
    signal
        .Subscribe([&] {
            signal.Subscribe([&] { ++late; }).ForGood();
            leaver.End();
        })
        .ForGood();
    leaver = signal.Subscribe([&] { ++left; });
    signal.Raise();
    EXPECT_EQ(late, 0);
    EXPECT_EQ(left, 0);
    signal.Raise();
    EXPECT_EQ(late, 1);
}

TEST(Signal, AHandlerMayDestroyIt) {
    auto signal = std::make_unique<Signal<>>();
    int called = 0;
    signal->Subscribe([&] { signal.reset(); }).ForGood();
    signal->Subscribe([&] { ++called; }).ForGood();
    signal->Raise();
    EXPECT_EQ(called, 1);
}

TEST(Reactive, AHandlerMayDestroyIt) {
    auto value = std::make_unique<Reactive<int>>(0);
    int heard = 0;
    value->SubscribeChanges([&](int) { value.reset(); }).ForGood();
    value->SubscribeChanges([&](int v) { heard = v; }).ForGood();
    value->Set(1);
    EXPECT_EQ(heard, 1);
}

TEST(Reactive, FirstCallsOnceAndAtOnceWhenItHolds) {
    Reactive<int> value(0);
    int calls = 0;
    const auto isBig = [](int v) { return v > 1; };
    First(value, isBig, [&](int) { ++calls; }).ForGood();
    value.Set(1);
    EXPECT_EQ(calls, 0);
    value.Set(2);
    value.Set(3);
    EXPECT_EQ(calls, 1);
    First(value, isBig, [&](int) { ++calls; }).ForGood();
    EXPECT_EQ(calls, 2);
}

TEST(Subscription, EndsWithItsLastCopy) {
    Reactive<int> value(0);
    int calls = 0;
    const auto isBig = [](int v) { return v > 1; };
    auto kept = std::make_unique<Subscription>(First(value, isBig, [&](int) { ++calls; }));
    auto copy = std::make_unique<Subscription>(*kept);
    kept.reset();
    value.Set(2);
    EXPECT_EQ(calls, 1);
    *copy = value.SubscribeChanges([&](int) { ++calls; });
    copy.reset();
    value.Set(3);
    EXPECT_EQ(calls, 1);
}

TEST(Derived, FollowsItsSources) {
    Reactive<int> a(1), b(2);
    const Derived<int> sum([](int x, int y) { return x + y; }, a, b);
    a.Set(5);
    EXPECT_EQ(sum.Get(), 7);
}

} // namespace
