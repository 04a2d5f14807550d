#pragma once
#include "engine/content/Templates.h"
#include "engine/widgets/Graphic.h"

class Clock;

// A picture of a whole scene, as the camera in it sees it. One at a time.
class Backdrop : public Graphic {
public:
    TemplateOf<Object> _scene;
    float _aspect = 0.75f;       // width by height
    float _widestAspect = 0.75f; // the scene has as much to its sides
    bool _moves = false; // from the moment in which it shows; else it is drawn once, in the middle of what happens

    void Enable() override;
    void Draw(Sheet& sheet) const override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _shownAt = 0; // seconds
};
BOOST_DESCRIBE_STRUCT(Backdrop, (Graphic), (_scene, _aspect, _widestAspect, _moves))
