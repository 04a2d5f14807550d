#pragma once
#include "engine/content/Templates.h"
#include "engine/widgets/Rect.h"

// In front of all windows: what flies to a counter.
class FlyingElementsCanvas : public Component {
public:
    TemplateOf<Rect> _sample;

    Rect& GetRect() {
        Rect& made = _needs->templates.Instantiate(_sample, Owner());
        made.Owner().SetActive(true);
        return made;
    }
    static void ClearRect(Rect& rect) { rect.Owner().Destroy(); }

private:
    friend Container;
    struct Needs {
        Templates& templates;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(FlyingElementsCanvas, (), (_sample))
