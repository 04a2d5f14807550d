#pragma once
#include "engine/content/Templates.h"
#include "engine/widgets/Rect.h"

// What flies over the screen: to a counter in front of all windows, to a button of the main screen only over that.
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
