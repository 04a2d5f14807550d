#include "engine/motion/Animations.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "engine/content/Templates.h"

namespace {

template <class List, class Projection>
int PlaceIn(const List& list, std::string_view name, Projection projection) {
    const auto it = std::ranges::find(list, name, projection);
    return it == list.end() ? -1 : static_cast<int>(it - list.begin());
}

} // namespace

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
    own.parameters.insert(base.parameters.begin(), base.parameters.end());
    own.states.insert(base.states.begin(), base.states.end());
    if (own.first.empty()) own.first = base.first;
    return own;
}

std::shared_ptr<const Clip> Animations::ReadClip(const std::string& name, const std::vector<std::string>& partNames) {
    ClipKeys keys;
    _templates.ReadInto(keys, "animations/clips/" + name);
    try {
        return std::make_shared<Clip>(keys, partNames);
    } catch (const std::invalid_argument& error) {
        throw std::runtime_error(_templates.FileOf("animations/clips/" + name).string() + ": " + error.what());
    }
}

const AnimatorController& Animations::Controller(const std::string& name) {
    auto& known = _controllers[name];
    if (known) return *known;

    const ControllerSettings settings = Settings(name);
    auto made = std::make_unique<AnimatorController>();
    made->name = name;
    const auto wrong = [&](const std::string& what) {
        return std::runtime_error(_templates.FileOf("animations/controllers/" + name).string() + ": " + what);
    };
    for (const auto& [parameter, value] : settings.parameters) {
        made->parameters.push_back(parameter);
        made->values.push_back(value);
    }
    if (settings.isCharacter) {
        for (const Skeleton::Joint& joint : Characters().joints) made->parts.push_back(joint.name);
    } else {
        std::set<std::string> names;
        for (const auto& [state, how] : settings.states)
            for (const std::string& clip : how.clips) {
                ClipKeys keys;
                _templates.ReadInto(keys, "animations/clips/" + clip);
                for (const auto& [part, moves] : keys.parts) names.insert(part);
            }
        made->parts.assign(names.begin(), names.end());
    }

    if (made->parts.size() > AnimatorController::MostParts) throw wrong("moves too many parts");

    const auto parameter = [&](const std::string& wanted) {
        const int place = made->FindParameter(wanted);
        if (!wanted.empty() && place < 0) throw wrong("there is no parameter '" + wanted + "'");
        return place;
    };
    for (const auto& [state, how] : settings.states) {
        if (how.clips.empty()) throw wrong("the state '" + state + "' has no clip");
        AnimatorController::State& ready = made->states.emplace_back();
        ready.name = state;
        ready.pick = parameter(how.pick);
        ready.speed = parameter(how.speed);
        ready.fade = how.fade;
        ready.returns = how.returns;
        for (const std::string& clip : how.clips) {
            std::shared_ptr<const Clip> own;
            std::shared_ptr<const Clip>& read = settings.isCharacter ? _characterClips[clip] : own;
            if (!read) read = ReadClip(clip, made->parts);
            ready.clips.push_back(read);
        }
    }
    const auto state = [&](const std::string& wanted) {
        const int place = made->FindState(wanted);
        if (place < 0) throw wrong("there is no state '" + wanted + "'");
        return place;
    };
    for (AnimatorController::State& ready : made->states)
        if (const std::string& then = settings.states.at(ready.name).then; !then.empty()) ready.then = state(then);
    made->first = state(settings.first);
    known = std::move(made);
    return *known;
}
