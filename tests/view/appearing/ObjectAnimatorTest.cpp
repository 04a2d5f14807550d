#include <gtest/gtest.h>

#include "support/TestPark.h"
#include "view/appearing/ObjectAnimator.h"

namespace {

struct ObjectAnimatorTest : testing::Test, TestPark {};

TEST_F(ObjectAnimatorTest, PiecesDropInOneAfterTheOther) {
    Open();
    Object& house = scene->Root().AddChild("House", false);
    ObjectAnimator& animator = house.Add<ObjectAnimator>();
    std::vector<Object*> pieces;
    for (const char* name : {"Walls", "Roof"}) {
        pieces.push_back(&house.AddChild(name));
        pieces.back()->SetLocalPosition({1, 2, 3});
        auto fall = std::make_unique<ObjectAnimation::FallWithBounce>();
        fall->JoinInterval = 0.5f;
        fall->_pivot = *pieces.back();
        animator._sequence.push_back(std::move(fall));
    }
    house.SetActive(true);
    EXPECT_EQ(animator.Length(), 1);
    animator.Play();
    EXPECT_FALSE(pieces[0]->IsActive());
    Pass(0.6);
    EXPECT_TRUE(pieces[0]->IsActive());
    EXPECT_FALSE(pieces[1]->IsActive());
    EXPECT_GT(pieces[0]->LocalPosition().y, 2) << "it is still in the air";
    Pass(1.5);
    for (const Object* piece : pieces) {
        EXPECT_EQ(piece->LocalPosition(), Vec3(1, 2, 3));
        EXPECT_EQ(piece->LocalScale(), Vec3(1));
    }
}

} // namespace
