#include "developer/AddDeveloperMenu.h"

#include "core/Process.h"
#include "core/scenes/SceneList.h"
#include "developer/AdvancedDebugSystem.h"
#include "developer/DebugInfoShower.h"
#include "developer/DebugPopUp.h"
#include "developer/MetaHotKeys.h"
#include "developer/Screenshoter.h"
#include "engine/scene/Object.h"

void AddDeveloperMenu(Process& process) {
    auto& actions = process.container.Make<AdvancedDebugSystem>(process.scenes);
    process.container.BindAs<IScriptActions>(actions);
    Object& menu = process.templates.Instantiate("developer/Menu", process.container.Get<SceneList>().Kept().Root());
    menu.Inject();
    menu.SetActive(true);
    auto& window = *menu.FindBelow<DebugPopUp>();
    Object& numbers = menu.FindBelow<DebugInfoShower>()->Owner();
    process.application.Typed
        .Subscribe([&window, &numbers, screenshoter = Screenshoter(process),
                    hotKeys = MetaHotKeys(process, actions)](const std::string& typed) mutable {
            screenshoter.Type(typed);
            hotKeys.Type(typed);
            if (typed == "#") window.IsOpened.Get() ? window.Close() : window.Open();
            if (typed == "%") numbers.SetActive(!numbers.IsActive());
        })
        .ForGood();
}
