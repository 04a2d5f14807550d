#pragma once
#include "engine/content/Templates.h"
#include "engine/widgets/Rect.h"

// In front of all windows: what flies to a counter.
class FlyingElementsCanvas : public Component {
public:
    TemplateOf<Rect> _sample;

    void Construct(Templates& templates) { _templates = &templates; }
    static constexpr auto Inject = &FlyingElementsCanvas::Construct;

    Rect& GetRect() {
        Rect& made = _templates->Instantiate(_sample, Owner());
        made.Owner().SetActive(true);
        return made;
    }
    static void ClearRect(Rect& rect) { rect.Owner().Destroy(); }

private:
    Templates* _templates = nullptr;
};
BOOST_DESCRIBE_STRUCT(FlyingElementsCanvas, (), (_sample))
