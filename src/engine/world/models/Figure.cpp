#include "engine/world/models/Figure.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"

void Figure::Construct(Recipes& recipes, Animations& animations) {
    _recipes = &recipes;
    _animations = &animations;
}

void Figure::PutOn(const std::string& part, const Worn& worn) {
    _parts[part] = worn;
    _isDressed = false;
}

void Figure::TakeOff(const std::string& part) {
    _parts.erase(part);
    _isDressed = false;
}

void Figure::SetColor(const std::string& name, Color color) {
    _colors[name] = color;
    _isDressed = false;
}

void Figure::Dress() {
    _isDressed = true;
    const Skeleton& skeleton = _animations->Characters();
    std::erase_if(parts, [](const Part& part) { return part.joint >= 0; });
    for (const auto& [name, worn] : _parts) {
        Part part;
        part.joint = skeleton.Find(worn.joint);
        if (part.joint < 0) throw std::invalid_argument(name + " hangs on no joint, but on '" + worn.joint + "'");
        part.mesh = _recipes->Get(worn.recipe);
        for (std::size_t i = 0; i < std::min(worn.tints.size(), part.tints.size()); ++i) {
            const auto color = _colors.find(worn.tints[i]);
            if (color == _colors.end()) throw std::invalid_argument("nobody chose the colour '" + worn.tints[i] + "'");
            part.tints[i] = color->second;
        }
        parts.push_back(std::move(part));
    }
    _animator = Owner().Find<Animator>();
    _hanging.clear();
    for (std::size_t joint = 0; joint < skeleton.joints.size(); ++joint)
        if (Object* object = Owner().FindPath(skeleton.joints[joint].name)) _hanging.push_back({joint, *object});
}

void Figure::TakePose() {
    if (_parts.empty()) return;
    if (!_isDressed) Dress();
    const Skeleton& skeleton = _animations->Characters();
    std::array<PartPose, AnimatorController::MostParts> pose{};
    std::array<Mat4, AnimatorController::MostParts> places;
    const std::size_t count = skeleton.joints.size();
    if (_animator) _animator->ShowPose(std::span(pose).first(count));
    skeleton.Place(std::span(pose).first(count), std::span(places).first(count));
    const Mat4 size = glm::scale(Mat4(1), Vec3(_size));
    for (Part& part : parts)
        if (part.joint >= 0) part.place = size * places[static_cast<std::size_t>(part.joint)];
    for (const Hanging& hanging : _hanging) {
        if (!hanging.object) continue;
        const Mat4& place = places[hanging.joint];
        hanging.object->SetLocalPosition(Vec3(place[3]) * _size);
        hanging.object->SetLocalRotation(glm::quat_cast(glm::mat3(place)));
    }
}
