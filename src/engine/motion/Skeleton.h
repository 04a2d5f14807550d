#pragma once
#include <boost/describe.hpp>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/Math.h"

// How a part stands against its place at rest.
struct PartPose {
    Vec3 move{0};
    Quat turn{1, 0, 0, 0};
    Vec3 scale{1};
};
PartPose Between(const PartPose& from, const PartPose& to, float part);

// The skeleton: the rigid bones of all characters, each of which turns about the place where it hangs on another.
struct Skeleton {
    struct Joint {
        std::string name;
        std::string parent; // one above it in the list; none: the character itself
        Vec3 at{0};         // in the parent's space
    };
    std::vector<Joint> joints;

    int Find(const std::string& name) const; // its place in the list, -1 when there is none

    // From each part to the character's object. Its joints are so many times as far apart as stature says.
    void Place(std::span<const PartPose> pose, std::span<Mat4> places, Vec3 stature = Vec3(1)) const;
};
BOOST_DESCRIBE_STRUCT(Skeleton::Joint, (), (name, parent, at))
BOOST_DESCRIBE_STRUCT(Skeleton, (), (joints))
