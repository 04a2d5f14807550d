#include "developer/AddDeveloperMenu.h"

#include "core/Process.h"
#include "core/scenes/SceneList.h"
#include "developer/AdvancedDebugSystem.h"
#include "developer/DebugInfoShower.h"
#include "developer/DebugPopUp.h"
#include "engine/scene/Object.h"

void AddDeveloperMenu(Process& process) {
    process.container.BindAs<IScriptActions>(process.container.Make<AdvancedDebugSystem>(process.scenes));
    Object& menu = process.templates.Instantiate("developer/Menu", process.container.Get<SceneList>().Kept().Root());
    menu.Inject();
    menu.SetActive(true);
    auto& window = *menu.FindBelow<DebugPopUp>();
    Object& numbers = menu.FindBelow<DebugInfoShower>()->Owner();
    process.application.Typed
        .Subscribe([&window, &numbers](const std::string& typed) {
            if (typed == "#") window.IsOpened.Get() ? window.Close() : window.Open();
            if (typed == "%") numbers.SetActive(!numbers.IsActive());
        })
        .ForGood();
}
