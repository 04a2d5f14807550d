#pragma once
#include <boost/describe.hpp>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"

// Billboards: models that follow the camera, such as signs and icons in the world. Put one beside a Model, or on an
// object above several.

// Always faces the camera, upright on the screen.
class BillboardObject : public Component, public ShownMotion {
public:
    void Show(double time) override;
};
BOOST_DESCRIBE_STRUCT(BillboardObject, (), ())

// An icon in the world: faces the camera, and can stay as large on the screen however far away it is. For cameras with
// perspective, such as that of Wharf Street.
class Billboard3DIcon : public Component, public ShownMotion {
public:
    bool _useAutoScale = false;        // keeps its size on the screen
    float _defaultCameraDistance = 10; // units from the camera at which it has its own size, 1

    void Show(double time) override;
};
BOOST_DESCRIBE_STRUCT(Billboard3DIcon, (), (_useAutoScale, _defaultCameraDistance))

// Keeps an icon's size on the screen while the player zooms in and out, as it grows with what the camera sees. For
// cameras without perspective, such as that of a park.
class IconScaler : public Component, public ShownMotion {
public:
    float _magicNumber = 0.12f; // its scale for each unit of half the height that the camera sees

    void Show(double time) override;
};
BOOST_DESCRIBE_STRUCT(IconScaler, (), (_magicNumber))
