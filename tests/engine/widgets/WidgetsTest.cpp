#include <gtest/gtest.h>
#include <random>

#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/ChangesMeaning.h"
#include "engine/widgets/FillsRow.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Mask.h"
#include "engine/widgets/MustBeMeant.h"
#include "engine/widgets/ScrollFocus.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/StaysBelow.h"
#include "engine/widgets/UpdatedOnSight.h"
#include "engine/widgets/WidgetTouches.h"
#include "engine/widgets/drawing/Sheet.h"
#include "engine/widgets/drawing/WidgetArt.h"
#include "support/Showing.h"

struct Widgets : testing::Test, Showing {
    Rect& Add(Object& parent, const Anchors& anchors, Vec2 size) {
        Object& child = parent.AddChild("Child");
        auto& rect = child.Add<Rect>();
        rect.SetAnchors(anchors);
        rect.SetSize(size);
        return rect;
    }
    ScrollView& AddList() { // in the middle of the screen; 600 more units than it shows
        Rect& view = Add(*canvas, {}, {600, 400});
        auto& list = view.Owner().Add<ScrollView>();
        list._content = Add(view.Owner(), {{0.5f, 1}, {0.5f, 1}}, {600, 1000});
        return list;
    }
};

TEST_F(Widgets, CanvasMatchesWidthOnNarrowScreensAndHeightOnWideOnes) {
    struct {
        Vec2 pixels;
        float match;
        Vec2 units;
    } const cases[] = {
        {{1080, 2400}, 0, {1242, 2760}},
        {{1080, 1920}, 0.321f, {1242, 2208}},
        {{1536, 2048}, 0.857f, {1589.3f, 2119.1f}},
    };
    for (const auto& [pixels, match, units] : cases) {
        EXPECT_NEAR(Canvas::Match(pixels.x / pixels.y), match, 0.0005f);
        process.screen.Size.Set(pixels);
        EXPECT_NEAR(canvas->Find<Rect>()->Size().x, units.x, 1);
        EXPECT_NEAR(canvas->Find<Rect>()->Size().y, units.y, 1);
    }
}

TEST_F(Widgets, HangOnTheirAnchorsWhenTheScreenChanges) {
    Rect& row = Add(*canvas, {{0, 1}, {1, 1}}, {1170, 100}); // along the top, 36 free on each side
    row.SetPivot({0.5f, 1});
    Rect& corner = Add(row.Owner(), {{1, 0}, {1, 0}}, {50, 50});
    process.screen.Size.Set({1242, 2760});
    EXPECT_EQ(row.Size(), Vec2(1170, 100));
    EXPECT_EQ(Vec2(row.Owner().Position()), Vec2(621, 2760));
    EXPECT_EQ(Vec2(corner.Owner().Position()), Vec2(1206, 2660)); // its own pivot is that of its anchors
    EXPECT_EQ(corner.Corners()[0], Vec2(1156, 2660));
}

TEST_F(Widgets, ReleaseGoesToWhoTookThePress) {
    auto& left = *Put("widgets/Button", {-300, 0}).Find<Button>();
    auto& right = *Put("widgets/Button", {300, 0}).Find<Button>();
    int clicked = 0, tapped = 0, released = 0, other = 0;
    Subscriptions keep;
    keep.Add(left.Clicked.Subscribe([&] { ++clicked; }));
    keep.Add(process.container.Get<WidgetTouches>().Tapped.Subscribe([&](TouchTarget*) { ++tapped; }));
    keep.Add(left.PointerUp.Subscribe([&] { ++released; }));
    keep.Add(right.PointerUp.Subscribe([&] { ++other; }));
    Tap({-300, 0});
    EXPECT_EQ(clicked, 1);
    Touch(TouchPhase::Down, {-300, 0});
    Touch(TouchPhase::Move, {300, 0});
    Touch(TouchPhase::Up, {300, 0}); // slid away: no click, for neither
    EXPECT_EQ(clicked, 1);
    EXPECT_EQ(tapped, 1);
    EXPECT_EQ(released, 2);
    EXPECT_EQ(other, 0);

    left.SetInteractable(false); // still tells that it is pressed
    Tap({-300, 0});
    EXPECT_EQ(clicked, 1);
    EXPECT_EQ(tapped, 2);
    EXPECT_EQ(released, 3);
}

TEST_F(Widgets, APauseEndsTouchesWithoutATap) {
    auto& button = *Put("widgets/Button", {0, 0}).Find<Button>();
    int clicked = 0, released = 0;
    button.Clicked.Subscribe([&] { ++clicked; }).ForGood();
    button.PointerUp.Subscribe([&] { ++released; }).ForGood();
    Touch(TouchPhase::Down, {0, 0});
    process.application.Paused.Raise(true);
    process.application.Paused.Raise(false);
    Wait(0.1);
    EXPECT_EQ(released, 1);
    Touch(TouchPhase::Up, {0, 0}); // if anybody hears of it at all
    EXPECT_EQ(clicked, 0);
    Tap({0, 0});
    EXPECT_EQ(clicked, 1);
}

TEST_F(Widgets, LeaveToTheParkWhatNobodyTakes) {
    const auto& touches = process.container.Get<WidgetTouches>();
    Object& veil = Put("widgets/Veil", {0, 0});
    Put("widgets/Button", {0, 0}, &veil).Find<Button>();
    Touch(TouchPhase::Down, {0, 500});
    EXPECT_TRUE(touches.NotTaken().empty());
    veil.SetActive(false);
    Touch(TouchPhase::Up, {0, 500}); // the widget that took it has gone: nobody gets half a touch
    EXPECT_TRUE(touches.NotTaken().empty());
    Wait(0.5);
    Touch(TouchPhase::Down, {0, 500});
    EXPECT_EQ(touches.NotTaken().size(), 1u);
    veil.SetActive(true);
    Touch(TouchPhase::Up, {0, 500});
    EXPECT_EQ(touches.NotTaken().size(), 1u);
}

TEST_F(Widgets, ASwipeIsNoTapAlsoWhereItEndsWhereItBegan) {
    auto& button = *Put("widgets/Button", {0, 0}).Find<Button>();
    int clicked = 0;
    Subscriptions keep;
    keep.Add(button.Clicked.Subscribe([&] { ++clicked; }));
    const auto swipe = [&](float way) {
        Touch(TouchPhase::Down, {0, 0});
        Touch(TouchPhase::Move, {way, 0});
        Touch(TouchPhase::Move, {0, 0});
        Touch(TouchPhase::Up, {0, 0});
        return std::exchange(clicked, 0);
    };
    EXPECT_EQ(swipe(50), 1) << "a thumb rolls a little";
    EXPECT_EQ(swipe(90), 0);
}

TEST_F(Widgets, AQuickSecondTapPressesOnlyWhatTheFirstDid) {
    const auto& touches = process.container.Get<WidgetTouches>();
    auto& behind = *Put("widgets/Button", {0, 0}).Find<Button>();
    auto& cross = *Put("widgets/Button", {0, 0}).Find<Button>();
    cross.Owner().name = "Close";
    int behindClicked = 0, crossClicked = 0;
    Subscriptions keep;
    keep.Add(behind.Clicked.Subscribe([&] { ++behindClicked; }));
    keep.Add(cross.Clicked.Subscribe([&] {
        if (++crossClicked == 3) cross.Owner().SetActive(false);
    }));
    for (int i = 0; i < 4; ++i) Tap({0, 0});
    EXPECT_EQ(crossClicked, 3);
    EXPECT_EQ(behindClicked, 0);
    Wait(0.5);
    Tap({0, 0});
    EXPECT_EQ(behindClicked, 1);

    behind.Owner().SetActive(false);
    Touch(TouchPhase::Down, {0, 0});
    EXPECT_TRUE(touches.NotTaken().empty()) << "nor does it press the park";
    Touch(TouchPhase::Move, {0, 200});
    EXPECT_EQ(touches.NotTaken().size(), 2u) << "but it can drag it";
    EXPECT_FALSE(touches.NotTaken().front().pressed);
}

TEST_F(Widgets, QuickTapsNeverPressAButtonThatMeansSomethingElseNowButSoonAnother) {
    auto& behind = *Put("widgets/Button", {0, 0}).Find<Button>();
    auto& first = *Put("widgets/Button", {0, 0}).Find<Button>();
    first.Owner().name = "Take";
    int free = 0, paid = 0, behindClicked = 0;
    behind.Clicked.Subscribe([&] { ++behindClicked; }).ForGood();
    first.Clicked.Subscribe([&] { ++(free == 0 ? free : paid); }).ForGood();
    ChangesMeaning::Of(first).now = [&] { return free; };
    const auto tapTenTimes = [&] {
        for (int i = 0; i < 10; ++i) {
            Tap({0, 0});
            Wait(0.05);
        }
        Wait(0.5);
    };
    tapTenTimes();
    EXPECT_EQ(free, 1);
    EXPECT_EQ(paid, 0);
    first.Clicked.Subscribe([&] { first.Owner().SetActive(false); }).ForGood();
    tapTenTimes();
    EXPECT_EQ(paid, 1);
    EXPECT_EQ(behindClicked, 5) << "each after 0.4 s";
}

TEST_F(Widgets, AButtonThatChangesItsMeaningUnderARestingFingerIsNotPressed) {
    auto& button = *Put("widgets/Button", {0, 0}).Find<Button>();
    int price = 0, clicked = 0;
    button.Clicked.Subscribe([&] { ++clicked; }).ForGood();
    ChangesMeaning::Of(button).now = [&] { return price; };
    Touch(TouchPhase::Down, {0, 0});
    price = 10;
    Touch(TouchPhase::Up, {0, 0});
    EXPECT_EQ(clicked, 0);
    Wait(0.5);
    Tap({0, 0});
    EXPECT_EQ(clicked, 1);
}

TEST_F(Widgets, WhatCostsSomethingWaitsUntilTheFingerHasRested) {
    AddList();
    auto& buy = *Put("widgets/Button", {0, 0}).Find<Button>();
    auto& cross = *Put("widgets/Button", {0, 0}).Find<Button>();
    cross.Owner().name = "Close";
    int bought = 0;
    buy.Clicked.Subscribe([&] { ++bought; }).ForGood();
    cross.Clicked.Subscribe([&] { cross.Owner().SetActive(false); }).ForGood();
    bool costsNothing = false;
    MustBeMeant::Of(buy).now = [&] { return !costsNothing; };
    const auto tapTenTimes = [&] {
        for (int i = 0; i < 10; ++i) {
            Tap({0, 0});
            Wait(0.1);
        }
        return std::exchange(bought, 0);
    };
    const auto tapTenTimesWith = [&](Object& first) {
        Wait(0.5);
        first.SetActive(true);
        return tapTenTimes();
    };
    EXPECT_EQ(tapTenTimesWith(cross.Owner()), 0);
    EXPECT_EQ(tapTenTimes(), 0) << "they go on";
    Wait(0.5);
    EXPECT_EQ(tapTenTimes(), 10);
    costsNothing = true;
    EXPECT_GT(tapTenTimesWith(cross.Owner()), 0);
    costsNothing = false;

    buy.Owner().SetActive(false);
    Wait(0.5);
    Tap({0, 0}); // the ground of the list: nothing answers
    buy.Owner().SetActive(true);
    EXPECT_EQ(tapTenTimes(), 0);
}

TEST_F(Widgets, ACalmTapBuysOnlyWhatThereWasAtTheOneBefore) {
    auto& buy = *Put("widgets/Button", {0, 0}).Find<Button>();
    auto& note = *Put("widgets/Button", {0, 0}).Find<Button>();
    int bought = 0;
    buy.Clicked.Subscribe([&] { ++bought; }).ForGood();
    note.Clicked.Subscribe([&] { note.Owner().SetActive(false); }).ForGood();
    for (const bool spends : {true, false}) {
        MustBeMeant::Of(buy)._spends = spends;
        for (const double apart : {0.1, 0.35, 0.42, 0.5}) { // seconds
            SCOPED_TRACE(testing::Message() << apart << (spends ? "" : ", can be taken back"));
            const bool isCalm = apart > 0.4;
            Wait(1);
            note.Owner().SetActive(true);
            for (const bool isHeard : {false, isCalm && !spends, isCalm, isCalm, isCalm}) {
                Tap({0, 0});
                EXPECT_EQ(std::exchange(bought, 0), isHeard);
                Wait(apart - 2. / 60);
            }
        }
    }
}

// Misses the place by about 2 mm on a phone.
struct TremblingFinger : Widgets {
    std::mt19937 chance{1};
    std::normal_distribution<float> misses{0, 36}; // units
    double apart = 0.2;                            // seconds
    void TapAbout(Vec2 place) {
        Tap(place + Vec2(misses(chance), misses(chance)));
        Wait(apart - 2. / 60);
    }
    Button& Sell(Vec2 place, int& bought) {
        Object& button = Put("widgets/Button", place);
        button.Find<Rect>()->SetSize({1000, 220});
        MustBeMeant::Of(*button.Find<Button>());
        button.Find<Button>()->Clicked.Subscribe([&] { ++bought; }).ForGood();
        return *button.Find<Button>();
    }
};

TEST_F(TremblingFinger, BuysOneBoxHoweverLongItTapsThatOpen) {
    misses = std::normal_distribution<float>(0, 54); // 3 mm
    int boxes = 0, taps = 0, others = 0;
    const Button& buy = Sell({0, 0}, boxes);
    Sell({0, -260}, others);
    Object& opening = Put("widgets/Button", {0, 0});
    opening.Find<Rect>()->SetSize(Canvas::TargetResolution);
    opening.SetActive(false);
    buy.Clicked.Subscribe([&] { opening.SetActive(true); }).ForGood();
    opening.Find<Button>()->Clicked.Subscribe([&] { opening.SetActive(++taps % 5 > 0); }).ForGood();
    for (apart = 0.1; apart < 0.35; apart += 0.1)
        for (int i = 0; i < 1000; ++i) TapAbout({0, -60});
    EXPECT_EQ(boxes, 1);
    EXPECT_EQ(others, 0);
    Wait(0.5);
    TapAbout({0, 0});
    EXPECT_EQ(boxes, 2);
}

TEST_F(TremblingFinger, BuysNothingBesideWhatItTaps) {
    int bought = 0, told = 0;
    Sell({0, 0}, bought);
    Object& info = Put("widgets/Button", {0, 180});
    info.Find<Rect>()->SetSize({1000, 140}); // right above
    info.Find<Button>()->Clicked.Subscribe([&] { ++told; }).ForGood();
    for (int i = 0; i < 200; ++i) TapAbout({0, 130});
    EXPECT_EQ(bought, 0);
    EXPECT_GT(told, 100);
}

TEST_F(TremblingFinger, BuysOneThingAfterTheOtherAlsoRightAfterAGift) {
    for (const Vec2 screen : {Canvas::TargetResolution, Vec2(1242, 2760)}) {
        process.screen.Size.Set(screen);
        int bought = 0;
        Object& gift = Put("widgets/Button", {0, 500});
        const Button* perks[] = {&Sell({0, 250}, bought), &Sell({0, 0}, bought), &Sell({0, -250}, bought)};
        const Vec2 moved = (screen - Canvas::TargetResolution) * 0.5f;
        for (const float y : {500, 250, 0, -250}) TapAbout(Vec2(0, y) + moved);
        EXPECT_EQ(bought, 3);
        gift.SetActive(false);
        for (const Button* perk : perks) perk->Owner().SetActive(false);
        Wait(0.5);
    }
}

TEST_F(Widgets, WhatIsHeldIsLetGoOnceAWindowLiesOverIt) {
    auto& button = *Put("widgets/Button", {0, 0}).Find<Button>();
    int released = 0;
    button.PointerUp.Subscribe([&] { ++released; }).ForGood();
    Touch(TouchPhase::Down, {150, 0});
    button.Owner().Find<Rect>()->SetAnchoredPosition({0, 300}); // as it follows a building
    Wait(0.5);
    EXPECT_EQ(released, 0);
    Put("widgets/Veil", {0, 0});
    Wait(0.1);
    EXPECT_EQ(released, 1);
}

TEST_F(Widgets, AFingerThatMovesTheParkOrAListLeavesTheOtherNoTap) {
    ScrollView& list = AddList();
    int clicked = 0;
    const auto touch = [&](int finger, TouchPhase phase, float y) {
        process.touches.Add({finger, phase, Canvas::TargetResolution * 0.5f + Vec2(0, y)});
        Wait(1. / 60);
    };
    const auto tapWhileOneTravels = [&](float from, float way) {
        Wait(5); // until the list rests
        list.SetNormalizedPosition(1);
        touch(0, TouchPhase::Down, from);
        touch(0, TouchPhase::Move, from + 90); // before the other comes
        touch(1, TouchPhase::Down, 0);
        touch(0, TouchPhase::Move, from + 90 + way);
        touch(0, TouchPhase::Move, from + 90); // the list is back where it was
        touch(1, TouchPhase::Up, 0);
        touch(0, TouchPhase::Up, from + 90);
        return std::exchange(clicked, 0);
    };
    Object& inList = Put("widgets/Button", {0, 210}, &list._content->Owner());
    Object& overPark = Put("widgets/Button", {0, 0});
    for (Object* button : {&inList, &overPark}) button->Find<Button>()->Clicked.Subscribe([&] { ++clicked; }).ForGood();
    EXPECT_EQ(tapWhileOneTravels(500, 20), 1);
    EXPECT_EQ(tapWhileOneTravels(500, 100), 0) << "a pinch";
    overPark.SetActive(false);
    EXPECT_EQ(tapWhileOneTravels(-195, 20), 1);
    EXPECT_EQ(tapWhileOneTravels(-195, 100), 0);
}

TEST_F(Widgets, AListFindsAPlaceOnContentThatIsEnlarged) {
    ScrollView& list = AddList();
    list._content->Owner().SetLocalScale(Vec3(2));
    FocusAtPoint(list, {0, 300}); // 600 of 2000 units, of which it shows 400
    EXPECT_FLOAT_EQ(list.NormalizedPosition(), 0.25f);
    EXPECT_FLOAT_EQ(list._content->AnchoredPosition().y, 1200);
}

TEST_F(Widgets, SmallButtonsAreLargeToTheFinger) {
    Object& button = Put("widgets/Button", {0, 0});
    button.Find<Rect>()->SetSize({20, 20});
    int clicked = 0;
    Subscriptions keep;
    keep.Add(button.Find<Button>()->Clicked.Subscribe([&] { ++clicked; }));
    Tap({51, -51});
    EXPECT_EQ(clicked, 1);
    Tap({53, 0});
    EXPECT_EQ(clicked, 1);
}

TEST_F(Widgets, FingerThatTravelsOnAButtonMovesItsList) {
    ScrollView& list = AddList();
    const Rect& rect = *list._content;
    int clicked = 0;
    Subscriptions keep;
    Object& button = Put("widgets/Button", {0, 400}, &rect.Owner());
    keep.Add(button.Find<Button>()->Clicked.Subscribe([&] { ++clicked; }));

    EXPECT_EQ(list.NormalizedPosition(), 1);
    Touch(TouchPhase::Down, {0, 100});
    Touch(TouchPhase::Move, {0, 120}); // a trembling finger
    EXPECT_EQ(rect.AnchoredPosition().y, 0);
    Touch(TouchPhase::Move, {0, 160});
    Touch(TouchPhase::Move, {0, 260});
    EXPECT_NEAR(rect.AnchoredPosition().y, 100, 0.01f);
    Touch(TouchPhase::Up, {0, 260});
    Wait(5);
    EXPECT_EQ(clicked, 0);
    EXPECT_GT(rect.AnchoredPosition().y, 100); // glided on, and stays within its ends
    EXPECT_LE(rect.AnchoredPosition().y, 600);
    list.SetNormalizedPosition(0);
    EXPECT_EQ(rect.AnchoredPosition().y, 600);
}

TEST_F(Widgets, ATapOnAGlidingListOnlyStopsIt) {
    const Rect& content = *AddList()._content;
    Object& button = Put("widgets/Button", {0, 0}, &content.Owner());
    button.Find<Rect>()->SetSize({300, 3000});
    int clicked = 0;
    Subscriptions keep;
    keep.Add(button.Find<Button>()->Clicked.Subscribe([&] { ++clicked; }));
    Touch(TouchPhase::Down, {0, 0});
    for (const float y : {30, 60, 90}) Touch(TouchPhase::Move, {0, y});
    Touch(TouchPhase::Up, {0, 90});
    Wait(0.1);
    Tap({0, 0});
    const float place = content.AnchoredPosition().y;
    Wait(1);
    EXPECT_EQ(clicked, 0);
    EXPECT_EQ(content.AnchoredPosition().y, place);
    Tap({0, 0});
    EXPECT_EQ(clicked, 1);
}

TEST_F(Widgets, QuickTapsInAListTakeOneThingAfterTheOther) {
    ScrollView& list = AddList(); // shows two entries
    Object& content = list._content->Owner();
    content.Add<Column>()._fitsContent = true;
    std::string taken;
    for (const char* name : {"Buy", "Buy", "Use", "Buy", "Buy", "Buy"}) {
        Object& entry = content.AddChild("Entry");
        entry.Add<Rect>().SetSize({600, 200});
        Object& button = Put("widgets/Button", {0, 0}, &entry);
        button.name = name;
        const auto take = [&taken, &entry, name] {
            taken += name[0];
            entry.SetActive(false);
        };
        button.Find<Button>()->Clicked.Subscribe(take).ForGood();
    }
    const auto tapThreeTimes = [&] {
        for (int i = 0; i < 3; ++i) {
            Tap({0, 100});
            Wait(0.07);
        }
        Wait(0.5);
        return std::exchange(taken, "");
    };
    EXPECT_EQ(tapThreeTimes(), "BB") << "who buys doesn't mean to use what comes after it";
    EXPECT_EQ(tapThreeTimes(), "U");
    list.SetNormalizedPosition(0);
    EXPECT_EQ(tapThreeTimes(), "BBB") << "also while the list springs back, as it gets shorter";
}

TEST_F(Widgets, AListFollowsTheLastFingerThatPressedIt) {
    const Rect& rect = *AddList()._content;
    const auto touch = [&](int finger, TouchPhase phase, float y) {
        process.touches.Add({finger, phase, Canvas::TargetResolution * 0.5f + Vec2(0, y)});
        Wait(1. / 60);
    };
    touch(0, TouchPhase::Down, -150); // a thumb that rests
    touch(1, TouchPhase::Down, 100);
    touch(0, TouchPhase::Move, -149);
    touch(1, TouchPhase::Move, 105);
    EXPECT_NEAR(rect.AnchoredPosition().y, 5, 0.01f);
    touch(0, TouchPhase::Up, -149);
    touch(1, TouchPhase::Move, 150);
    EXPECT_NEAR(rect.AnchoredPosition().y, 50, 0.01f);
}

TEST_F(Widgets, AListRestsUnderAFingerThatOnlyTouchesIt) {
    const Rect& rect = *AddList()._content;
    Touch(TouchPhase::Down, {0, 0});
    process.touches.Add({0, TouchPhase::Move, Canvas::TargetResolution * 0.5f + Vec2(0, 100)});
    Touch(TouchPhase::Up, {0, 100}); // in the same step
    Tap({0, 0});
    Wait(1);
    EXPECT_NEAR(rect.AnchoredPosition().y, 100, 0.01f);
}

TEST_F(Widgets, TextShrinksToThreeQuartersAndWrapsThen) {
    auto& label = *Put("widgets/Heading", {0, 0}).Find<Label>();
    label.SetText("Summer slide");
    const float width = label.PreferredWidth(), line = label.PreferredSize().y;
    const auto laidOut = [&](float room) {
        return LayOut({{"Summer slide", {}}}, {{room, 1000}, label._size, label._lineHeight},
                      process.container.Get<WidgetArt>());
    };
    EXPECT_NEAR(laidOut(width * 1.1f).size.x, width, 0.01f);
    EXPECT_NEAR(laidOut(width * 0.8f).size.x, width * 0.8f, 0.01f);
    EXPECT_EQ(laidOut(width * 0.8f).lines, 1);
    EXPECT_EQ(laidOut(width * 0.6f).lines, 2);
    EXPECT_NEAR(laidOut(width * 0.6f).size.y, 2 * line * 0.75f, 0.01f);
}

TEST_F(Widgets, NumbersAreWrittenAsTheLanguageDoes) {
    auto& art = process.container.Get<WidgetArt>();
    const auto width = [&](const char* text) { return LayOut({{text, {}}}, {}, art).size.x; };
    const float withPoint = width("x1.5K"), version = width("2.28.0"), withComma = width("x1,5K");
    ASSERT_NE(withPoint, withComma);
    art.decimalMark = ',';
    EXPECT_EQ(width("x1.5K"), withComma);
    EXPECT_EQ(width("2.28.0"), version);

    const float apart = width("+4 %"), asWritten = width("100 of %");
    art.percentSign = "\u00a0%";
    EXPECT_NEAR(width("+4%"), apart, 0.01f);
    EXPECT_EQ(width("100 of %"), asWritten);
}

TEST_F(Widgets, TagsAreNotText) {
    auto& label = *Put("widgets/Heading", {0, 0}).Find<Label>();
    label.SetText("<color=#FF0000>a</color><size=50>b</size><sprite=5><s>c</s><br>1 < 2 <3 <unknown>");
    EXPECT_EQ(label.PlainText(), "abc\n1 < 2 <3 <unknown>");
    label._isRich = false; // what a player typed
    EXPECT_EQ(label.PlainText(), label.Text());
}

TEST_F(Widgets, RowCentresWhatItHoldsAndMakesRoomForIt) {
    Object& button = Put("widgets/PriceButton", {0, 0});
    auto& label = *button.FindBelow<Label>();
    const Rect& icon = *button.FindNamed("Icon")->Find<Rect>();
    const Rect& text = *label.Owner().Find<Rect>();
    label.SetText("3.6K");
    button.FindBelow<Row>()->Rebuild();
    const float left = icon.Corners()[0].x, right = text.Corners()[2].x;
    EXPECT_NEAR((left + right) / 2, 621, 0.01f);
    EXPECT_NEAR(text.Corners()[0].x - icon.Corners()[2].x, 18, 0.01f);
    label.SetText("An endless price that nobody pays");
    button.FindBelow<Row>()->Rebuild();
    EXPECT_NEAR(text.Corners()[2].x - icon.Corners()[0].x, 320 - 48, 0.01f);
}

struct CountingOnSight : Component, UpdatedOnSight {
    Label* label = nullptr;
    void OnSight() override { label->SetText("40.25T"); }
};

TEST_F(Widgets, ColumnsFillTheWidthAndTheNextComesBelowTheShortest) {
    Rect& list = Add(*canvas, {}, {600, 0});
    auto& columns = list.Owner().Add<Columns>();
    columns._width = 290;
    columns._gap = Vec2(20);
    columns._fitsContent = true;
    std::vector<Object*> items;
    for (const float height : {300.f, 100.f, 50.f, 80.f})
        items.push_back(&Add(list.Owner(), {}, {290, height}).Owner());
    const auto places = [&] {
        columns.Rebuild();
        std::vector<Vec2> corners; // from the list's upper left one
        for (const Object* item : items) corners.push_back(item->Find<Rect>()->Corners()[1] - list.Corners()[1]);
        return corners;
    };
    EXPECT_EQ(places(), (std::vector<Vec2>{{0, 0}, {310, 0}, {310, -120}, {310, -190}}));
    EXPECT_EQ(list.Size(), Vec2(600, 300));
    items[1]->Add<StaysBelow>();
    EXPECT_EQ(places()[1], Vec2(0, -320));
    items[0]->Add<FillsRow>();
    EXPECT_EQ(places()[2], Vec2(310, -320)) << "the first one reaches over both columns";
    EXPECT_EQ(items[0]->Find<Rect>()->Size().x, 600);
    list.SetWidth(290); // as on a phone
    EXPECT_EQ(places(), (std::vector<Vec2>{{0, 0}, {0, -320}, {0, -440}, {0, -510}}));
    EXPECT_EQ(list.Size(), Vec2(290, 590));
}

TEST_F(Widgets, WhatIsWrittenJustBeforeAPictureHasItsRoomInIt) {
    Object& button = Put("widgets/PriceButton", {0, 0});
    auto& label = *button.FindBelow<Label>();
    label.SetText("40T");
    Wait(0.1);
    button.Add<CountingOnSight>().label = &label;
    const Rect &icon = *button.FindNamed("Icon")->Find<Rect>(), &text = *label.Owner().Find<Rect>();
    process.container.Get<Interface>().Shown();
    EXPECT_NEAR(text.Size().x, label.PreferredWidth(), 0.01f);
    EXPECT_NEAR(text.Corners()[0].x - icon.Corners()[2].x, 18, 0.01f);
}

TEST_F(Widgets, ScriptsSeeWhatPlayersSee) {
    Object& behind = Put("widgets/Button", {0, 0});
    behind.name = "Buy";
    behind.FindBelow<Label>()->SetText("<color=red>Buy</color> it");
    const auto look = [&] { return process.sights.Look(); };
    ASSERT_EQ(look().size(), 1u);
    EXPECT_EQ(look()[0].text, "Buy it");
    EXPECT_TRUE(look()[0].isUsable);
    EXPECT_EQ(process.sights.PlaceOf("Buy"), Vec2(621, 1104));
    auto& group = behind.Add<CanvasGroup>();
    group._isInteractable = false;
    EXPECT_FALSE(look()[0].isUsable);
    Put("widgets/Veil", {0, 0});
    EXPECT_THROW(process.sights.PlaceOf("Buy"), std::runtime_error);
    group._alpha = 0;
    EXPECT_TRUE(look().empty());
}

TEST_F(Widgets, EveryIconIsMadeOfKnownShapes) {
    Sheet sheet(process.container.Get<WidgetArt>());
    for (const std::string& name : process.templates.NamesIn("icons")) {
        const std::size_t before = sheet.Quads().size();
        EXPECT_NO_THROW(sheet.Icon({name.substr(6)}, Vec2(0), Vec2(100), Color(1))) << name;
        EXPECT_GT(sheet.Quads().size(), before) << name;
    }
}
