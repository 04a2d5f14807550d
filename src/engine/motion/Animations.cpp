/*
 * Turns the settings of controllers, clips and the skeleton into controllers ready to play, and
 * keeps what it made. Controller joins the settings with those of their base, MakeReady replaces
 * names by places in lists, and ClipsOf reads the clips against the list of parts from PartsOf.
 * Parameters and parts must therefore be listed before the states are made. A parameter or state
 * that isn't found throws std::invalid_argument, which Controller turns into a FatalError that
 * begins with the file.
 */
#include "engine/motion/Animations.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"

static const DocumentKind skeletonKind("animations/Skeleton", &ReadAs<Skeleton>);
static const DocumentKind clipKind("animations/clips", &ReadAs<ClipKeys>);
static const DocumentKind controllerKind("animations/controllers", [](ContentCheck& check, const std::string& name) {
    // Building the whole controller finds wrong names and clips as well. Its name is what follows
    // the last slash; without a slash rfind gives npos, and npos + 1 is 0, so the whole name
    // stays.
    check.animations.Controller(name.substr(name.rfind('/') + 1));
});

namespace {

template <class List, class Projection>
int PlaceIn(const List& list, std::string_view name, Projection projection) {
    const auto it = std::ranges::find(list, name, projection);
    return it == list.end() ? -1 : static_cast<int>(it - list.begin());
}

int PlaceOfParameter(const AnimatorController& controller, const std::string& name) {
    const int place = controller.FindParameter(name);
    // An empty name means that none is wanted and passes as -1; only a name that isn't found is an
    // error.
    if (!name.empty() && place < 0) throw std::invalid_argument("there is no parameter '" + name + "'");
    return place;
}

int PlaceOfState(const AnimatorController& controller, const std::string& name) {
    const int place = controller.FindState(name);
    if (place < 0) throw std::invalid_argument("there is no state '" + name + "'");
    return place;
}

} // namespace

void ControllerSettings::State::CheckSettings(const ContentCheck& check) const {
    // Animator::Enter takes the second clip of a mix unless a pick says otherwise, so the two
    // can't go together.
    if (!blend.empty() && (clips.size() != 2 || !pick.empty()))
        throw ContentError("/blend", "mixes two clips, and no more");
    if (!returns && then.empty()) return;
    for (const std::string& name : clips) {
        ClipKeys clip;
        check.templates.ReadInto(clip, "animations/clips/" + name);
        if (clip.loops) throw ContentError("/clips", "'" + name + "' loops: what follows it never comes");
    }
}

int AnimatorController::FindState(std::string_view state) const { return PlaceIn(states, state, &State::name); }
int AnimatorController::FindParameter(std::string_view parameter) const {
    return PlaceIn(parameters, parameter, std::identity{});
}

const Skeleton& Animations::Characters() {
    if (!_skeleton) {
        auto read = std::make_unique<Skeleton>();
        _templates.ReadInto(*read, "animations/Skeleton");
        _skeleton = std::move(read);
    }
    return *_skeleton;
}

ControllerSettings Animations::Settings(const std::string& name) {
    ControllerSettings own;
    _templates.ReadInto(own, "animations/controllers/" + name);
    if (own.base.empty()) return own;
    const ControllerSettings base = Settings(own.base);
    // insert leaves the keys that are there already, so what this controller says itself wins. A
    // state is taken whole: one of the same name gets nothing from the base's, not even its fade.
    own.parameters.insert(base.parameters.begin(), base.parameters.end());
    own.states.insert(base.states.begin(), base.states.end());
    if (own.first.empty()) own.first = base.first;
    return own;
}

ClipKeys Animations::ReadKeys(const std::string& clip) {
    ClipKeys keys;
    _templates.ReadInto(keys, "animations/clips/" + clip);
    return keys;
}

std::shared_ptr<const Clip> Animations::ReadClip(const std::string& name, const std::vector<std::string>& parts) {
    const ClipKeys keys = ReadKeys(name);
    try {
        return std::make_shared<Clip>(keys, parts);
    } catch (const std::invalid_argument& error) {
        throw FatalError(_templates.FileOf("animations/clips/" + name).string() + ": " + error.what());
    }
}

const AnimatorController& Animations::Controller(const std::string& name) {
    // Makes an empty entry, which stays when something below throws; the next call finds it empty
    // and tries again.
    auto& known = _controllers[name];
    if (known) return *known;
    const ControllerSettings settings = Settings(name);
    try {
        auto made = std::make_unique<AnimatorController>(MakeReady(settings));
        made->name = name;
        known = std::move(made);
    } catch (const std::invalid_argument& error) {
        throw FatalError(_templates.FileOf("animations/controllers/" + name).string() + ": " + error.what());
    }
    return *known;
}

AnimatorController Animations::MakeReady(const ControllerSettings& settings) {
    AnimatorController ready;
    for (const auto& [parameter, value] : settings.parameters) {
        ready.parameters.push_back(parameter);
        ready.values.push_back(value);
    }
    ready.parts = PartsOf(settings);
    // AnimatedObjects::Show and Animator::ShowPose hold their poses in arrays of this size; more
    // parts would run past the end.
    if (ready.parts.size() > AnimatorController::MostParts) throw std::invalid_argument("moves too many parts");

    for (const auto& [name, state] : settings.states) {
        // Animator::Enter counts on one clip at least: it clamps its choice to clips.size() - 1.
        if (state.clips.empty()) throw std::invalid_argument("the state '" + name + "' has no clip");
        ready.states.push_back({.name = name,
                                .clips = ClipsOf(state, settings, ready.parts),
                                .pick = PlaceOfParameter(ready, state.pick),
                                .speed = PlaceOfParameter(ready, state.speed),
                                .returns = state.returns,
                                .fade = state.fade,
                                .blend = PlaceOfParameter(ready, state.blend)});
    }
    // A second pass, as `then` may name a state that comes later in the map: "Open" may lead to
    // "Shut".
    for (AnimatorController::State& state : ready.states)
        if (const std::string& then = settings.states.at(state.name).then; !then.empty())
            state.then = PlaceOfState(ready, then);
    ready.first = PlaceOfState(ready, settings.first);
    return ready;
}

std::vector<std::string> Animations::PartsOf(const ControllerSettings& settings) {
    std::vector<std::string> parts;
    if (settings.isCharacter) {
        for (const Skeleton::Joint& joint : Characters().joints) parts.push_back(joint.name);
        return parts;
    }
    // The set holds each part once and sorted, so the order doesn't depend on which clip names it
    // first.
    std::set<std::string> moved;
    for (const auto& [name, state] : settings.states)
        for (const std::string& clip : state.clips)
            for (const auto& [part, moves] : ReadKeys(clip).parts) moved.insert(part);
    parts.assign(moved.begin(), moved.end());
    return parts;
}

// All characters move the same parts, and share their clips.
std::vector<std::shared_ptr<const Clip>> Animations::ClipsOf(const ControllerSettings::State& state,
                                                             const ControllerSettings& settings,
                                                             const std::vector<std::string>& parts) {
    std::vector<std::shared_ptr<const Clip>> clips;
    for (const std::string& name : state.clips) {
        std::shared_ptr<const Clip> own;
        // For a character this is the entry in the shared map, so filling it below keeps the clip
        // for the next controller. Else it is the local pointer, as the list of parts is then this
        // controller's own.
        std::shared_ptr<const Clip>& clip = settings.isCharacter ? _characterClips[name] : own;
        if (!clip) clip = ReadClip(name, parts);
        clips.push_back(clip);
    }
    return clips;
}
