/*
 * Keeps the tree of objects consistent while components come, wake, move and go. A change of
 * active state runs down from Object::Refresh to the components, whose own Refresh calls the hooks
 * and reports to the scene; injection has to come before that. World matrices are worked out when
 * asked for, and a move only marks them old. Destroy merely queues an object, and the scene calls
 * End before freeing it.
 */
#include "engine/scene/Object.h"

#include <algorithm>

Scene& Component::In() const { return _owner->In(); }

void Component::SetEnabled(bool on) {
    _isOn = on;
    Refresh();
}

StartedTask Component::StartRoutine(std::string name, Task<> routine) {
    return In().routines.Start(std::move(name), _whileActive.Token(), std::move(routine));
}

void Component::Refresh() {
    const bool shouldBe = _isOn && _owner->_isActive;
    if (shouldBe == _isActive) return;
    if (shouldBe) {
        if (!std::exchange(_hasWoken, true)) {
            Wake();
            // Wake may call SetEnabled, which comes back in here. If that inner call has activated
            // the component already, going on would list and enable it twice.
            if (!_isOn || !_owner->_isActive || _isActive) return; // it switched itself off, or was told again
        }
        _isActive = true;
        // A fresh source for each activation, since the last one was cancelled; it hangs on the
        // life of the scene, so routines end with either.
        _whileActive = CancelSource(In().life.Token());
        In().Activated(*this);
        Enable();
    } else {
        _isActive = false;
        _whileActive.Cancel();
        In().Deactivated(*this);
        Disable();
    }
}

Object::Object(Scene& scene, std::string objectName, Object* parent, bool active)
    : name(std::move(objectName)), _scene(scene), _parent(parent), _isOn(active) {}

Object::~Object() = default;

Object& Object::AddChild(std::string childName, bool active) {
    Object& child = *_children.emplace_back(std::make_unique<Object>(_scene, std::move(childName), this, active));
    // Set directly, without Refresh: a new child has no components to tell yet.
    child._isActive = active && _isActive;
    return child;
}

void Object::Adopt(std::unique_ptr<Component> component) {
    Component& added = *_components.emplace_back(std::move(component));
    added._owner = this;
    // A marked object has marked parents, so the walk stops at the first one. Without the marks
    // Inject would turn back higher up and never reach this component.
    for (Object* o = this; o && !o->_needsInjection; o = o->_parent) o->_needsInjection = true;
    if (!_isActive) return;
    Inject();
    added.Refresh();
}

void Object::Inject() {
    if (!std::exchange(_needsInjection, false)) return;
    // By index, because injecting a component may add others and move the vector.
    for (std::size_t i = 0; i < _components.size(); ++i) {
        Component& component = *_components[i];
        if (component.TakeInjection()) component._inject(_scene.container, component);
    }
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->Inject();
}

Object* Object::FindPath(std::string_view path) {
    if (path.empty() || path == ".") return this;
    const auto cut = path.find('/');
    const auto first = path.substr(0, cut);
    const auto rest = cut == path.npos ? std::string_view{} : path.substr(cut + 1);
    if (first == "..") return _parent ? _parent->FindPath(rest) : nullptr;
    // Only the first child of that name is followed. "Spots/1" asks the child Spots for "1", which
    // asks its own child for the empty path and gets that child itself.
    for (const auto& child : _children)
        if (child->name == first) return child->FindPath(rest);
    return nullptr;
}

Object* Object::FindNamed(std::string_view wanted) {
    if (name == wanted) return this;
    for (const auto& child : _children)
        if (Object* found = child->FindNamed(wanted)) return found;
    return nullptr;
}

void Object::SetParent(Object& parent, bool keepWorldPose) {
    if (_parent == &parent) return;
    // Read before the move, while the old parents still count. Otherwise the local pose stays and
    // the object lands elsewhere in the world.
    const Vec3 position = keepWorldPose ? Position() : Vec3(0);
    const Quat rotation = keepWorldPose ? Rotation() : Quat(1, 0, 0, 0);
    auto& siblings = _parent->_children;
    const auto place = siblings.begin() + static_cast<std::ptrdiff_t>(PlaceAmongSiblings());
    auto self = std::move(*place);
    siblings.erase(place);
    parent._children.push_back(std::move(self));
    _parent = &parent;
    // The new parents know nothing of injection still owed here, so the mark is carried up to them
    // before Refresh.
    if (_needsInjection)
        for (Object* o = _parent; o && !o->_needsInjection; o = o->_parent) o->_needsInjection = true;
    Moved();
    if (keepWorldPose) {
        SetPosition(position);
        SetRotation(rotation);
    }
    Refresh();
}

std::size_t Object::PlaceAmongSiblings() const {
    const auto& siblings = _parent->_children;
    return static_cast<std::size_t>(
        std::find_if(siblings.begin(), siblings.end(), [&](const auto& s) { return s.get() == this; }) -
        siblings.begin());
}

void Object::SetPlaceAmongSiblings(std::size_t place) {
    auto& siblings = _parent->_children;
    const auto from = siblings.begin() + static_cast<std::ptrdiff_t>(PlaceAmongSiblings());
    const auto to = siblings.begin() + static_cast<std::ptrdiff_t>(std::min(place, siblings.size() - 1));
    // Rotating shifts those in between by one and keeps their order: in A B C D, moving A to place
    // 2 gives B C A D, and moving D to place 1 gives A D B C.
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}

void Object::SetActive(bool on) {
    _isOn = on;
    Refresh();
}

// Injection first, for all that is below, active or not; then everybody wakes, parents before children.
void Object::Refresh() {
    const bool active = _isOn && (!_parent || _parent->_isActive);
    if (active) Inject();
    if (active == _isActive) return;
    _isActive = active;
    // Set above before anybody is told, since components and children look at it. If a hook
    // switches this object again, the inner Refresh has dealt with all of them and this outer loop
    // stops.
    for (std::size_t i = 0; i < _components.size() && _isActive == active; ++i) _components[i]->Refresh();
    for (std::size_t i = 0; i < _children.size() && _isActive == active; ++i) _children[i]->Refresh();
}

void Object::Destroy() {
    // A second call adds nothing, and the root, having no parent, is never queued.
    if (std::exchange(_isGoing, true) || !_parent) return;
    _scene._going.push_back(*this);
}

// Children end before their parent. References are emptied after OnDestroy, so they can still be
// used in it, and components that never woke get no such call.
void Object::End() {
    for (const auto& child : _children) child->End();
    for (const auto& component : _components) {
        if (component->_hasWoken) component->OnDestroy();
        component->Forget();
    }
    Forget();
}

void Object::ForgetAll() {
    Forget();
    for (const auto& component : _components) component->Forget();
    for (const auto& child : _children) child->ForgetAll();
}

void Object::SetLocalPosition(Vec3 position) {
    _position = position;
    Moved();
}
void Object::SetLocalRotation(Quat rotation) {
    _rotation = rotation;
    Moved();
}
void Object::SetLocalScale(Vec3 scale) {
    _scale = scale;
    Moved();
}

void Object::Moved() {
    // This holds because World brings the parents up to date first: a matrix that is fresh never
    // stands below an old one. Two moves with no look in between raise the version once.
    if (_worldIsOld) return; // so it is for all below, and nobody has looked since
    ++_poseVersion;
    _worldIsOld = true;
    for (const auto& child : _children) child->Moved();
}

const Mat4& Object::World() const {
    if (_worldIsOld) {
        _worldIsOld = false;
        const glm::mat3 turned = glm::mat3_cast(_rotation);
        _world = Mat4(Vec4(turned[0] * _scale.x, 0), Vec4(turned[1] * _scale.y, 0), Vec4(turned[2] * _scale.z, 0),
                      Vec4(_position, 1));
        if (_parent) _world = _parent->World() * _world;
    }
    return _world;
}

Quat Object::Rotation() const {
    Quat rotation = _rotation;
    for (const Object* above = _parent; above; above = above->_parent)
        if (above->_rotation != Quat(1, 0, 0, 0)) rotation = above->_rotation * rotation;
    return rotation;
}

void Object::SetPosition(Vec3 position) {
    const bool isBelowRoot = !_parent || !_parent->_parent; // as people are; the root never moves
    // Elsewhere the position is taken back through the parent: under an unturned, unscaled one at
    // x = 10, a world x of 12 is stored as 2.
    const bool isMoved = !isBelowRoot && _parent->World() != Mat4(1);
    SetLocalPosition(isMoved ? _parent->ToLocal(position) : position);
}

void Object::SetRotation(Quat rotation) {
    const Quat parent = _parent ? _parent->Rotation() : Quat(1, 0, 0, 0);
    SetLocalRotation(parent == Quat(1, 0, 0, 0) ? rotation : glm::inverse(parent) * rotation);
}
