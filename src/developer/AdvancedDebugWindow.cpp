#include "developer/AdvancedDebugWindow.h"

#include "developer/AdvancedDebugSystem.h"
#include "developer/DebugAction.h"
#include "developer/DebugSystemPageButton.h"
#include "developer/DebugSystemWidget.h"
#include "engine/content/ContentKind.h"

static const ContentKind<AdvancedDebugWindow> advancedDebugWindowKind;

void AdvancedDebugWindow::Wake() {
    for (const auto& [name, actions] : DebugPage::All()) {
        auto& page = _needs->templates.Instantiate(_pageButtonTemplate, *_pagesParent);
        page.Initialize(name);
        page.Owner().SetActive(true);
        _lifetime.Add(page.PageClicked.Subscribe([this](const std::string& clicked) { SetPageActive(clicked); }));
        _pages.push_back(&page);
        for (const DebugAction& action : actions) {
            auto& widget = _needs->templates.Instantiate(_widgetTemplate, *_widgetsParent);
            widget.Initialize(action, _needs->advancedDebugSystem);
            page.Add(widget);
        }
    }
    SetPageActive(DebugPage::All().begin()->first);
}

void AdvancedDebugWindow::SetPageActive(const std::string& name) const {
    for (DebugSystemPageButton* page : _pages) page->SetPageActive(name);
}
