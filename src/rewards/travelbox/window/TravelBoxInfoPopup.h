#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "ui/base/Window.h"

class BaseUI;
class LayoutGroup;
class MPool;
class ScrollView;
class TravelBox;
class TravelBoxInfoLine;

// What the boxes of all levels of the travel box can hold, and which level the player has.
class TravelBoxInfoPopup : public Window {
public:
    using Super = Window;
    TemplateOf<TravelBoxInfoLine> _line;
    Ref<LayoutGroup> _linesParent;
    Ref<ScrollView> _scroll;

    static void Show(BaseUI& ui, const TravelBox& travelBox);

    WindowType _windowType() const override { return {"TravelBoxInfo"}; }

private:
    void Init(const TravelBox& travelBox);
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        MPool& mPool;
    };
    Given<Needs> _needs;
    std::vector<Ref<TravelBoxInfoLine>> _lines;
};
BOOST_DESCRIBE_STRUCT(TravelBoxInfoPopup, (), (_line, _linesParent, _scroll))
