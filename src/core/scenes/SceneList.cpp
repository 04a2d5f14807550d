/*
 * Maps SceneIndices to the scenes in Scenes by name: a scene counts as loaded while one of its
 * name exists. Load leaves Make for the end of the step and sleeps until _made reports its index.
 * Make removes the old scenes if asked, adds the new one and fills it by its composer, or else
 * from its template.
 */
#include "core/scenes/SceneList.h"

#include <algorithm>
#include <array>

#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"

static const ServiceKind<SceneList> sceneListKind;

// The order has to follow the values of SceneIndices: NameOf uses the value as position, and
// Active turns the position back into a value.
static constexpr std::array Names{"Bootstrap", "Main", "Meta", "Event"};
static constexpr const char* KeptName = "Kept";

static const char* NameOf(SceneIndices index) { return Names.at(static_cast<std::size_t>(index)); }

void SceneList::Compose(SceneIndices index, std::function<void(Scene&)> compose) {
    _composers[index] = std::move(compose);
}

Task<> SceneList::Load(SceneIndices index, SceneMode mode) {
    _scenes.AtStepEnd([this, index, mode] { Make(index, mode); });
    // All loads share _made, so a signal for another index sends this one back to waiting.
    while (co_await Next{_made} != index) {
    }
}

Scene* SceneList::ParkFor(SceneIndices index, SceneMode mode) const {
    static constexpr std::array Parks{SceneIndices::Main, SceneIndices::Event};
    // Only an additive scene that is no park itself gets one to stand beside, such as Meta.
    if (mode == SceneMode::Single || std::ranges::count(Parks, index) > 0) return nullptr;
    for (const SceneIndices park : Parks)
        if (Scene* living = _scenes.Find(NameOf(park))) return living;
    return nullptr;
}

void SceneList::Make(SceneIndices index, SceneMode mode) {
    if (mode == SceneMode::Single)
        for (std::size_t i = _scenes.All().size(); i-- > 0;)
            if (Scene& old = *_scenes.All()[i]; old.name != KeptName) _scenes.Remove(old);
    Scene& made = _scenes.Add(NameOf(index), ParkFor(index, mode));
    if (const auto composer = _composers.find(index); composer != _composers.end())
        composer->second(made);
    else
        FillScene(made, std::string("scenes/") + NameOf(index));
    _made.Raise(index);
}

void SceneList::Unload(SceneIndices index) {
    _scenes.AtStepEnd([this, index] {
        if (Scene* scene = _scenes.Find(NameOf(index))) _scenes.Remove(*scene);
    });
}

bool SceneList::IsLoaded(SceneIndices index) const { return _scenes.Find(NameOf(index)); }

std::optional<SceneIndices> SceneList::Active() const {
    for (const auto& scene : _scenes.All())
        for (std::size_t i = 0; i < Names.size(); ++i)
            if (scene->name == Names[i]) return static_cast<SceneIndices>(i);
    return {};
}

Scene& SceneList::Kept() {
    Scene* kept = _scenes.Find(KeptName);
    return kept ? *kept : _scenes.Add(KeptName);
}
