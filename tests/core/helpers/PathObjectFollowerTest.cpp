#include "core/helpers/PathObjectFollower.h"

#include <gtest/gtest.h>

#include "engine/motion/BezierPath.h"
#include "support/Showing.h"

TEST(PathObjectFollowerTest, PathsComeAlongWithWhatWasMoved) {
    Showing shown;
    Object& root = shown.scene->Root();
    Object& target = root.AddChild("Target");
    const auto add = [&root](const char* name, std::vector<Vec3> points) -> BezierPath& {
        auto& path = root.AddChild(name).Add<BezierPath>();
        path.SetPoints(std::move(points));
        return path;
    };
    BezierPath &way = add("Way", {{1, 0, 0}, {2, 0, 0}}), &swim = add("Swim", {{5, 0, 0}, {2, 0, 0}});
    Object& follower = root.AddChild("Follower", false);
    auto& cached = follower.Add<PathObjectFollower>();
    cached._path = way;
    cached._swimPath = swim;
    cached._target = target;
    follower.SetActive(true);
    EXPECT_EQ(way._points[0], Vec3(1, 0, 0)); // nobody moved yet

    target.SetPosition({0, 3, 0});
    cached.Recache();
    EXPECT_EQ(way._points, (std::vector<Vec3>{{1, 3, 0}, {2, 3, 0}}));
    EXPECT_EQ(swim._points, (std::vector<Vec3>{{5, 0, 0}, {2, 3, 0}}));

    cached.ClearCache();
    target.SetPosition({0, 9, 0});
    cached.Recache();
    EXPECT_EQ(way._points[0], Vec3(1, 3, 0));
}
