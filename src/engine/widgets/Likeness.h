#pragma once
#include "engine/scene/Ref.h"
#include "engine/widgets/Graphic.h"

class Object;

// Shows another widget, with all that is on it, once more at its own place: in front of a veil that darkens it there.
// Fingers don't find it here.
class Likeness final : public Graphic {
public:
    Ref<const Object> of;

    void Draw(Sheet&) const override {} // the interface draws what it shows, piece by piece
};
BOOST_DESCRIBE_STRUCT(Likeness, (Graphic), ())
