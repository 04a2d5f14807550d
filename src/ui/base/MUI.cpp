/*
 * Adds the pooled windows to those of the scene and answers which scene's interface shows. Both
 * window lists are built anew on each call, so callers may open or close windows while they walk
 * them.
 */
#include "ui/base/MUI.h"

#include "core/script/Answers.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Rect.h"
#include "ui/base/FlyingElementsCanvas.h"

static const ServiceKind<MUI, BaseUI> mUIKind;

// The one whose interface shows: on Wharf Street "Meta", though the park behind it lives on. None while one is made.
static const AnswerOf<Scenes> sceneAnswer("scene", [](const Scenes& scenes) {
    std::string shown;
    // An inactive interface doesn't count, and if several are active, the last scene in the list
    // wins.
    for (const auto& scene : scenes.All())
        if (const MUI* ui = scene->Root().FindBelow<MUI>(); ui && ui->Owner().IsActive()) shown = scene->name;
    return shown;
});

void MUI::Construct(Templates& templates) { _mPooledUI.Construct(templates, *_windowsContainer); }

std::vector<Window*> MUI::AllWindows() const {
    const auto& pooled = _mPooledUI.AllPooledWindows();
    std::vector<Window*> all(pooled.begin(), pooled.end());
    // Named with its class, as a plain call would come back to this override without end.
    const std::vector<Window*> own = BaseUI::AllWindows();
    all.insert(all.end(), own.begin(), own.end());
    return all;
}

std::vector<Window*> MUI::GetOpenedWindows() const {
    std::vector<Window*> opened = BaseUI::AllWindows();
    const auto& pooled = _mPooledUI.AllPooledWindows();
    opened.insert(opened.end(), pooled.begin(), pooled.end());
    // Whether a window is open is read at the moment of the call.
    std::erase_if(opened, [](const Window* window) { return !window->IsOpened.Get(); });
    return opened;
}
