/*
 * Builds a character from meshes on shared joints and places them anew for each pose. Settings and
 * worn things are first merged into parts, which are built only when _isDressed is false; TakePose
 * then asks the animator for a pose, places the joints, and moves parts and held objects with
 * them. Wear and LookLike only change the settings and clear that flag, so their effect shows at
 * the next TakePose. Dye recolours the built parts at once.
 */
#include "engine/world/models/Figure.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"
#include "engine/world/camera/Camera.h"

static const PictureKind<Figure> figureKind;

std::size_t Figure::JointNamed(const std::string& name) const {
    const int joint = _needs->animations.Characters().Find(name);
    if (joint < 0) throw std::invalid_argument("characters have no joint '" + name + "'");
    return static_cast<std::size_t>(joint);
}

// Finds wrong names while content is checked and reports them with the path of the setting. Make
// and JointNamed throw for the same mistakes, but only once the figure is dressed or posed.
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
    for (const auto& [joint, size] : _build) checkJoint("/_build/" + joint, joint);
}

Figure::Parts Figure::ShownParts() const {
    Parts shown = _parts;
    // Goes through the places in the order of their names, so where two things bring a part of the
    // same name, the later place wins. _parts itself stays untouched, which is how a figure's own
    // parts come back.
    for (const auto& [place, thing] : _wears) {
        if (!thing) continue;
        Parts worn;
        Reading reading{&_needs->templates};
        const json::value& figure = thing.it->description.at("components").at(KindName<Figure>());
        // Read from the description of the template, so no object has to be made for it.
        Read(figure.at("_parts"), worn, reading, Place{});
        for (auto& [name, part] : worn) shown[name] = std::move(part);
    }
    return shown;
}

// Skin is the first tint of all that can be worn. An open shirt still shows the doll that wears it.
static std::shared_ptr<const Mesh> WithoutSkin(const Mesh& worn) {
    auto bare = std::make_shared<Mesh>(worn);
    // Only the triangles go. The vertices stay, so the indices that are left still fit.
    bare->solid.clear();
    for (std::size_t i = 0; i < worn.solid.size(); i += 3) {
        const std::span corners(&worn.solid[i], 3);
        // A triangle with even one corner of another tint is kept, so no gap opens where skin
        // meets cloth.
        if (!std::ranges::all_of(corners, [&](std::uint32_t corner) { return worn.vertices[corner].tint == 1; }))
            bare->solid.insert(bare->solid.end(), corners.begin(), corners.end());
    }
    return bare;
}

Figure::Part Figure::Make(const Worn& worn) const {
    Part part;
    part.joint = JointNamed(worn.joint);
    // The head keeps its proportions whatever the stature, unless _build names its joint.
    if (worn.joint != "Head") part.build = _stature;
    if (const auto build = _build.find(worn.joint); build != _build.end()) part.build *= build->second;
    part.mesh = _needs->recipes.Get(worn.recipe.name, _roundness);
    if (_isUnworn && worn.joint != "Body") part.mesh = WithoutSkin(*part.mesh);
    for (std::size_t i = 0; i < std::min(worn.tints.size(), part.tints.size()); ++i) {
        const auto color = _colors.find(worn.tints[i]);
        if (color == _colors.end()) throw std::invalid_argument("nobody chose the colour '" + worn.tints[i] + "'");
        // Points into _colors, whose entries stay where they are when others are added. Whoever
        // clears that map must clear the parts too, as LookLike does.
        part.colors[i] = &color->second;
        part.tints[i] = color->second;
    }
    return part;
}

void Figure::Dress() {
    _isDressed = true;
    parts.clear();
    for (const auto& [name, worn] : ShownParts()) parts.push_back(Make(worn));
}

// Notes where each held object lies as seen from its joint, with the skeleton at rest. It reads
// the objects' own places, so it has to run before TakePose first moves them.
void Figure::TakeHolds() {
    const Skeleton& skeleton = _needs->animations.Characters();
    std::array<PartPose, AnimatorController::MostParts> atRest{};
    std::array<Mat4, AnimatorController::MostParts> places;
    skeleton.Place(std::span(atRest).first(skeleton.joints.size()), std::span(places).first(skeleton.joints.size()));
    for (const auto& [name, objects] : _held) {
        const std::size_t joint = JointNamed(name);
        for (Object* object : objects) {
            const Mat4 place =
                glm::translate(Mat4(1), object->LocalPosition()) * glm::mat4_cast(object->LocalRotation());
            _holds.push_back({object, joint, glm::inverse(places[joint]) * place});
        }
    }
}

void Figure::Wear(const std::string& place, TemplateOf<Figure> thing) {
    _wears[place] = thing;
    _isDressed = false;
}

void Figure::LookLike(TemplateOf<Figure> other) {
    Reading reading{&_needs->templates};
    const json::value& figure = other.it->description.at("components").at(KindName<Figure>());
    _parts.clear();
    _colors.clear();
    // Size and stature may be absent from the description, so they go back to 1 first; otherwise
    // those of the former look would remain.
    _size = 1;
    _stature = Vec3(1);
    Read(figure.at("_parts"), _parts, reading, Place{});
    Read(figure.at("_colors"), _colors, reading, Place{});
    if (const json::value* size = figure.as_object().if_contains("_size")) Read(*size, _size, reading, Place{});
    if (const json::value* stature = figure.as_object().if_contains("_stature"))
        Read(*stature, _stature, reading, Place{});
    parts.clear();
    _isDressed = false;
}

void Figure::Dye(const std::string& color, Color value) {
    Color& dyed = _colors[color];
    dyed = value;
    // Compares addresses, not values: two names may hold the same colour, and only the parts that
    // use this name change.
    for (Part& part : parts)
        for (std::size_t i = 0; i < part.tints.size(); ++i)
            if (part.colors[i] == &dyed) part.tints[i] = value;
}

void Figure::TakePose(int roundness, float larger) {
    if (_parts.empty()) return;
    // Meshes are made for one roundness, so another one means dressing again.
    if (std::exchange(_roundness, roundness) != roundness) _isDressed = false;
    if (!std::exchange(_isPosed, true)) {
        _animator = Owner().Find<Animator>();
        TakeHolds();
    }
    if (!_isDressed) Dress();
    const Skeleton& skeleton = _needs->animations.Characters();
    std::array<PartPose, AnimatorController::MostParts> pose{};
    std::array<Mat4, AnimatorController::MostParts> places;
    const std::size_t count = skeleton.joints.size();
    if (_animator) _animator->ShowPose(std::span(pose).first(count));
    skeleton.Place(std::span(pose).first(count), std::span(places).first(count), _stature);
    const float size = _size * grown * larger;
    const Mat4 sized = glm::scale(Mat4(1), Vec3(size));
    // The build applies first, in the part's own space, then the joint, then the size of the whole
    // figure.
    for (Part& part : parts) part.place = glm::scale(sized * places[part.joint], part.build);
    for (const Held& held : _holds) {
        const Mat4 place = places[held.joint] * held.fromJoint;
        // Held objects move outward with the size, but their own scale is left alone.
        held.object->SetLocalPosition(Vec3(place[3]) * size);
        held.object->SetLocalRotation(glm::quat_cast(glm::mat3(place)));
    }
}

float Figure::LargerFor(const Camera& camera) {
    static constexpr float Near = 6, Far = 13, Most = 1.18f; // units from the middle of the picture to its nearer edges
    if (camera.HasPerspective()) return 1;
    // The narrower side decides: size 19 at an aspect of 0.5 sees 9.5 units, halfway from Near to
    // Far, which gives 1.09.
    const float seen = camera._orthographicSize * std::min(camera.Aspect(), 1.f);
    return glm::mix(1.f, Most, glm::smoothstep(Near, Far, seen));
}
