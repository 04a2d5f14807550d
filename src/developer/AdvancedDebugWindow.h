#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class AdvancedDebugSystem;
class DebugSystemPageButton;
class DebugSystemWidget;

// Fills the menu: a tab for each page, and what can be done there.
class AdvancedDebugWindow : public Component {
public:
    TemplateOf<DebugSystemPageButton> _pageButtonTemplate;
    TemplateOf<DebugSystemWidget> _widgetTemplate;
    Ref<Object> _pagesParent, _widgetsParent;

    void Wake() override;

private:
    void SetPageActive(const std::string& name) const;

    friend Container;
    struct Needs {
        const AdvancedDebugSystem& advancedDebugSystem;
        Templates& templates;
    };
    Given<Needs> _needs;
    std::vector<DebugSystemPageButton*> _pages;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(AdvancedDebugWindow, (), (_pageButtonTemplate, _widgetTemplate, _pagesParent, _widgetsParent))
