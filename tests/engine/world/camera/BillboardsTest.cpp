/*
 * Turns and scales one sign through three components in turn, calling Show on each by hand, and
 * compares it with a camera that stands askew.
 */
#include "engine/world/camera/Billboards.h"

#include <gtest/gtest.h>

#include "engine/world/camera/Camera.h"
#include "support/Showing.h"

TEST(BillboardsTest, FaceTheCameraAndKeepTheirSizeOnTheScreen) {
    Showing shown;
    Object &eye = shown.scene->Root().AddChild("Eye"), &sign = shown.scene->Root().AddChild("Sign");
    Camera& camera = eye.Add<Camera>();
    eye.SetPosition({3, 8, -20});
    eye.SetRotation(Turned({40, 25, 0}));
    const auto faces = [&] { return glm::dot(ForwardOf(sign.Rotation()), ForwardOf(eye.Rotation())) > 0.9999f; };

    sign.Add<BillboardObject>().Show(0);
    EXPECT_TRUE(faces());

    // Undoes the first turn, else the next check would pass without the icon doing anything.
    sign.SetRotation({1, 0, 0, 0});
    auto& icon = sign.Add<Billboard3DIcon>();
    icon.Show(0);
    EXPECT_TRUE(faces());
    EXPECT_EQ(sign.LocalScale().x, 1);
    icon._useAutoScale = true;
    // The sign is at the origin, so this is half its distance from the eye and the scale has to
    // double.
    icon._defaultCameraDistance = glm::length(eye.Position()) / 2;
    icon.Show(0);
    EXPECT_FLOAT_EQ(sign.LocalScale().x, 2);

    camera._orthographicSize = 25;
    sign.Add<IconScaler>().Show(0);
    EXPECT_FLOAT_EQ(sign.LocalScale().x, 3);
}
