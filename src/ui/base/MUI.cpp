#include "ui/base/MUI.h"

#include "engine/content/Services.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Rect.h"
#include "ui/base/FlyingElementsCanvas.h"

static const ServiceKind<MUI, BaseUI> mUIKind;

void MUI::Construct(Templates& templates) { _mPooledUI.Construct(templates, *_windowsContainer); }

std::vector<Window*> MUI::AllWindows() const {
    const auto& pooled = _mPooledUI.AllPooledWindows();
    std::vector<Window*> all(pooled.begin(), pooled.end());
    const std::vector<Window*> own = BaseUI::AllWindows();
    all.insert(all.end(), own.begin(), own.end());
    return all;
}

std::vector<Window*> MUI::GetOpenedWindows() const {
    std::vector<Window*> opened = BaseUI::AllWindows();
    const auto& pooled = _mPooledUI.AllPooledWindows();
    opened.insert(opened.end(), pooled.begin(), pooled.end());
    std::erase_if(opened, [](const Window* window) { return !window->IsOpened.Get(); });
    return opened;
}
