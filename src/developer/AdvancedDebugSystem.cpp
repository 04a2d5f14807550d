#include "developer/AdvancedDebugSystem.h"

#include <stdexcept>

#include "developer/DebugAction.h"
#include "engine/scene/Scenes.h"
#include "park/levels/MGame.h"

Container* AdvancedDebugSystem::Park() const {
    for (const auto& scene : _scenes.All())
        if (scene->container.Has<MGame>()) return &scene->container;
    return nullptr;
}

void AdvancedDebugSystem::Run(const DebugAction& action, const std::string& value) const {
    if (Container* park = Park()) action.Run(*park, value);
}

void AdvancedDebugSystem::Do(const std::string& name, const std::string& value) {
    Container* park = Park();
    if (!park) throw std::runtime_error("there is no park yet");
    for (const auto& [page, actions] : DebugPage::All())
        for (const DebugAction& action : actions) {
            if (action.name != name) continue;
            if (action.Run(*park, value)) return;
            throw std::invalid_argument("'" + value + "' is no value for " + name);
        }
    throw std::invalid_argument("unknown action '" + name + "'; known are:\n" + All());
}

std::string AdvancedDebugSystem::All() const {
    std::string all;
    for (const auto& [page, actions] : DebugPage::All()) {
        all += page + ':';
        for (const DebugAction& action : actions) all += ' ' + std::string(action.name);
        all += '\n';
    }
    return all;
}
