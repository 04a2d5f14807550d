#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class Rect;
class Screen;

// Keeps a window as high as what it shows, and never higher than it was drawn. While it is seen it follows smoothly,
// and only its lower edge moves: what a finger is on stays there.
class HugsContent : public Component {
public:
    Ref<Rect> _content;
    float _margins = 0, _leastHeight = 0; // units; the former above and below the content together
    std::optional<Vec2> _wide;            // both for a wide window, where other things stand beside the content

    void Enable() override { _isNew = true; }
    void LateUpdate() override;

private:
    friend Container;
    struct Needs {
        const Screen& screen;
    };
    Given<Needs> _needs;
    struct Drawn {
        float height = 0;
        Vec2 place{0};
    };
    std::optional<Drawn> _drawn;
    bool _isNew = true; // nobody has seen it yet
};
BOOST_DESCRIBE_STRUCT(HugsContent, (), (_content, _margins, _leastHeight, _wide))
