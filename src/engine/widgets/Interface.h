#pragma once
#include <vector>

#include "engine/widgets/drawing/Sheet.h"

class Graphic;
class Likeness;
class Object;
class Rect;
class Scenes;
class TouchTarget;
class WidgetArt;

// A widget that is on the screen, with what it gets from all that it lies in.
struct ShownWidget {
    Rect* rect;
    Graphic* graphic;    // none: it can only be touched
    TouchTarget* target; // none: it can only be seen
    float alpha;
    ClipArea clip;
    const ToneColors* tone; // of the panel below it
    PressedLook pressed;
    bool takesTouches;
};

// All widgets of all scenes, as eyes and fingers find them.
class Interface {
public:
    Interface(const Scenes& scenes, WidgetArt& art) : _scenes(scenes), _art(art) {}

    std::vector<ShownWidget> Shown() const; // the front last
    void Draw(Sheet& sheet) const;

    // What a finger at this place touches: something to hold, or only something that is in the way.
    struct Hit {
        const Object* object = nullptr;
        TouchTarget* target = nullptr;
    };
    Hit TouchedAt(Vec2 onScreen) const;

private:
    struct Surroundings;
    void Gather(const Object& object, Surroundings around, std::vector<ShownWidget>& shown) const;
    void GatherLikeness(const Likeness& likeness, float alpha, std::vector<ShownWidget>& shown) const;

    const Scenes& _scenes;
    WidgetArt& _art;
};
