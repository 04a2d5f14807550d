#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class ContentCheck;
class Rect;
class Sheet;

// Something of the interface that can be seen. One an object.
class Graphic : public Component {
public:
    Color _tint{1};             // multiplied with its own colours
    bool _takesTouches = false; // whether a finger on it doesn't reach what is behind

    void CheckSettings(const ContentCheck& check) const;

    virtual void Draw(Sheet& sheet) const = 0;
    virtual bool IsTouchedAt(const Rect& rect, Vec2 onScreen) const; // in front of others
};
BOOST_DESCRIBE_STRUCT(Graphic, (), (_tint, _takesTouches))
