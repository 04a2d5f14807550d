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
    std::shared_ptr<const Clip> ReadClip(const std::string& name, const std::vector<std::string>& partNames);

    Templates& _templates;
    std::unique_ptr<Skeleton> _skeleton;
    std::map<std::string, std::unique_ptr<AnimatorController>> _controllers;
    std::map<std::string, std::shared_ptr<const Clip>> _characterClips;
};
