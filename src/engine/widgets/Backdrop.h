#pragma once
#include "engine/content/Templates.h"
#include "engine/widgets/Graphic.h"

// A picture of a whole scene, as the camera in it sees it: drawn once, when it first shows. One at a time.
class Backdrop : public Graphic {
public:
    TemplateOf<Object> _scene;
    float _aspect = 0.75f; // width by height

    void Draw(Sheet& sheet) const override;
};
BOOST_DESCRIBE_STRUCT(Backdrop, (Graphic), (_scene, _aspect))
