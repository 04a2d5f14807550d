/*
 * Gives out controllers by name and the one skeleton, makes each at the first request and keeps it
 * as long as this object lives.
 */
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/motion/AnimatorController.h"
#include "engine/motion/Skeleton.h"

class Templates;

// All of assets/animations, read when first asked for.
class Animations {
public:
    explicit Animations(Templates& templates) : _templates(templates) {}

    const AnimatorController& Controller(const std::string& name); // throws when there is none, or it is wrong
    const Skeleton& Characters();

private:
    ControllerSettings Settings(const std::string& name);
    AnimatorController MakeReady(const ControllerSettings& settings);
    std::vector<std::string> PartsOf(const ControllerSettings& settings);
    std::vector<std::shared_ptr<const Clip>> ClipsOf(const ControllerSettings::State& state,
                                                     const ControllerSettings& settings,
                                                     const std::vector<std::string>& parts);
    ClipKeys ReadKeys(const std::string& clip);
    std::shared_ptr<const Clip> ReadClip(const std::string& name, const std::vector<std::string>& parts);

    // Must outlive this object, as later requests read from it too.
    Templates& _templates;
    std::unique_ptr<Skeleton> _skeleton;
    // Each controller is allocated by itself, so the pointer that an animator holds stays good
    // when more are added.
    std::map<std::string, std::unique_ptr<AnimatorController>> _controllers;
    // By the clip's name alone, which is enough only because the list of parts is the same for
    // each character.
    std::map<std::string, std::shared_ptr<const Clip>> _characterClips;
};
