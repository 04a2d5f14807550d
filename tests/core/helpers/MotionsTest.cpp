#include "core/helpers/Motions.h"

#include <gtest/gtest.h>

#include "core/helpers/Paths.h"
#include "core/helpers/RichTextLetterAnimator.h"
#include "support/Showing.h"

struct MotionsTest : testing::Test, Showing {
    Tweens& tweens = scene->container.Get<Tweens>();
    Object& thing = scene->Root().AddChild("Thing");

    BezierPath& PathThrough(std::vector<Vec3> points) {
        auto& path = scene->Root().AddChild("Path").Add<BezierPath>();
        path.SetPoints(std::move(points));
        return path;
    }
};

TEST_F(MotionsTest, APercentageCountsOnInWholeNumbers) {
    Label& label = thing.Add<Label>();
    label.SetText("40%");
    DOPercentage(tweens, label, 75, 0.5).With(Ease::Linear);
    Wait(0.1);
    EXPECT_EQ(label.Text(), "47%");
    Wait(0.5);
    EXPECT_EQ(label.Text(), "75%");
}

TEST_F(MotionsTest, ARunAlongAPathEndsJustBeforeItsEnd) {
    const BezierPath& path = PathThrough({{0, 0, 0}, {10, 0, 0}});
    bool hasArrived = false;
    MoveAlongPath(tweens, path, thing, 0, true).Then([&] { hasArrived = true; });
    Wait(0.05);
    EXPECT_TRUE(hasArrived);
    EXPECT_NEAR(thing.Position().x, 9.99, 1e-3);
    EXPECT_NEAR(ForwardOf(thing.Rotation()).x, 1, 1e-5);
}

TEST_F(MotionsTest, ACurveIsNeverLeft) {
    const std::array points{Vec2(0, 0), Vec2(4, 8), Vec2(8, 0)};
    EXPECT_EQ(GetPointOn(points, -1), Vec2(0, 0));
    EXPECT_EQ(GetPointOn(points, 0.5f), Vec2(4, 4));
    EXPECT_EQ(GetPointOn(points, 2), Vec2(8, 0));
    EXPECT_EQ(GetPointOn(std::array{0.f, 0.f, 8.f, 8.f}, 0.5f), 4);
}

TEST_F(MotionsTest, TheLongWaitCanBeOfAnyLength) {
    for (const double part : {0., 0.3, 0.75, 0.99, 1.})
        EXPECT_NEAR(TolvInOutExpo(0.5)(part), Ease(Ease::TolvInOutExpo)(part), 1e-6) << part;
    EXPECT_NEAR(TolvInOutExpo(0)(0.5), 0.5, 1e-9);
}

TEST_F(MotionsTest, QueuePointsEndWithTheirPath) {
    const BezierPath& path = PathThrough({{0, 0, 0}, {7, 0, 0}});
    thing.AddChild("Old");
    EXPECT_THROW(CreatePoints(path, 5, 2, thing), std::out_of_range);
    Wait(0.05);
    ASSERT_EQ(thing.Children().size(), 4u);
    EXPECT_EQ(thing.Children().back()->name, "QueuePoint3");
    EXPECT_NEAR(thing.Children().back()->Position().x, 6, 0.01);
}

TEST(RichTextLetterAnimatorTest, TagsAreClosedAtEachLetter) {
    const std::string text = "ab<b>cd</b>e", two = "<b>x</b><i>y</i>";
    for (const auto& [input, letters, shown] :
         std::initializer_list<std::tuple<std::string, std::size_t, const char*>>{{text, 0, ""},
                                                                                  {text, 2, "ab"},
                                                                                  {text, 3, "ab<b>c</b>"},
                                                                                  {text, 5, "ab<b>cd</b>e"},
                                                                                  {two, 1, "<b>x</b>"},
                                                                                  {two, 2, "<b>x</b><i>y</i>"},
                                                                                  {"\u00E9<b>\u00E8</b>", 1, "\u00E9"}})
        EXPECT_EQ(RichTextLetterAnimator::TextFromIndex(input, letters), shown);
    EXPECT_EQ(RichTextLetterAnimator::GetFromT(text, 0.5f), "ab"); // 2.5 letters
}
