#include "engine/world/models/Figure.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"

static const PictureKind<Figure> figureKind;

std::size_t Figure::JointNamed(const std::string& name) const {
    const int joint = _needs->animations.Characters().Find(name);
    if (joint < 0) throw std::invalid_argument("characters have no joint '" + name + "'");
    return static_cast<std::size_t>(joint);
}

void Figure::CheckSettings(const ContentCheck& check) const {
    const auto checkJoint = [&](const std::string& path, const std::string& name) {
        if (check.animations.Characters().Find(name) < 0)
            throw ContentError(path, "characters have no joint '" + name + "'");
    };
    for (const auto& [name, worn] : _parts) {
        checkJoint("/_parts/" + name, worn.joint);
        for (const std::string& tint : worn.tints)
            if (!_colors.contains(tint))
                throw ContentError("/_parts/" + name + "/tints", "nobody chose the colour '" + tint + "'");
    }
    for (const auto& [joint, objects] : _held) checkJoint("/_held/" + joint, joint);
}

void Figure::Dress() {
    _isDressed = true;
    const Skeleton& skeleton = _needs->animations.Characters();
    for (const auto& [name, worn] : _parts) {
        Part part;
        part.joint = JointNamed(worn.joint);
        part.mesh = _needs->recipes.Get(worn.recipe.name);
        Tint(worn, part);
        parts.push_back(std::move(part));
    }
    _animator = Owner().Find<Animator>();
    std::array<PartPose, AnimatorController::MostParts> atRest{};
    std::array<Mat4, AnimatorController::MostParts> places;
    skeleton.Place(std::span(atRest).first(skeleton.joints.size()), std::span(places).first(skeleton.joints.size()));
    for (const auto& [name, objects] : _held) {
        const std::size_t joint = JointNamed(name);
        for (const Ref<Object>& object : objects) {
            const Mat4 place =
                glm::translate(Mat4(1), object->LocalPosition()) * glm::mat4_cast(object->LocalRotation());
            _holds.push_back({object, joint, glm::inverse(places[joint]) * place});
        }
    }
}

void Figure::Tint(const Worn& worn, Part& part) const {
    for (std::size_t i = 0; i < std::min(worn.tints.size(), part.tints.size()); ++i) {
        const auto color = _colors.find(worn.tints[i]);
        if (color == _colors.end()) throw std::invalid_argument("nobody chose the colour '" + worn.tints[i] + "'");
        part.tints[i] = color->second;
    }
}

void Figure::Dye(const std::string& color, Color value) {
    _colors[color] = value;
    auto part = parts.begin(); // as many as _parts, in their order, once it is dressed
    for (auto worn = _parts.begin(); part != parts.end(); ++part, ++worn) Tint(worn->second, *part);
}

void Figure::TakePose() {
    if (_parts.empty()) return;
    if (!_isDressed) Dress();
    const Skeleton& skeleton = _needs->animations.Characters();
    std::array<PartPose, AnimatorController::MostParts> pose{};
    std::array<Mat4, AnimatorController::MostParts> places;
    const std::size_t count = skeleton.joints.size();
    if (_animator) _animator->ShowPose(std::span(pose).first(count));
    skeleton.Place(std::span(pose).first(count), std::span(places).first(count));
    const Mat4 size = glm::scale(Mat4(1), Vec3(_size));
    for (Part& part : parts) part.place = size * places[part.joint];
    for (const Held& held : _holds) {
        if (!held.object) continue;
        const Mat4 place = places[held.joint] * held.fromJoint;
        held.object->SetLocalPosition(Vec3(place[3]) * _size);
        held.object->SetLocalRotation(glm::quat_cast(glm::mat3(place)));
    }
}
