#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// A transform in the tree of a scene, with components and children. The order of children is the order of drawing.
class Object : public Referable {
public:
    Object(Scene& scene, std::string name, Object* parent, bool active);
    ~Object();

    std::string name;

    // A component added to an object that is active wakes at once; to set it up first, make the object inactive.
    Object& AddChild(std::string name, bool active = true);
    template <class T>
    T& Add();

    // The first component of the kind, here or (depth first) below. Inactive ones are found too.
    template <class T>
    T* Find() const; // quick for final classes
    template <class T>
    T* FindBelow() const;
    template <class T>
    T* FindAbove() const; // here or in the nearest parent
    template <class T>
    std::vector<T*> FindAllBelow() const;
    Object* FindPath(std::string_view path);  // "Spots/1", "../Queue", "." for itself
    Object* FindNamed(std::string_view name); // depth first

    Scene& In() const { return _scene; }
    Object* Parent() const { return _parent; }
    const std::vector<std::unique_ptr<Object>>& Children() const { return _children; }
    void SetParent(Object& parent, bool keepWorldPose);
    std::size_t PlaceAmongSiblings() const;
    void SetPlaceAmongSiblings(std::size_t place);

    // Gives all components here and below what they ask for, active or not. Activating does it too; this is for who
    // sets up what was just made before that shows.
    void Inject();

    void SetActive(bool on);
    bool IsActiveItself() const { return _isOn; }
    bool IsActive() const { return _isActive; } // and so are all above it

    void Destroy(); // at the end of the step
    bool IsGoing() const { return _isGoing; }
    void ForgetAll(); // empties every reference to this object, its components and all below

    Vec3 LocalPosition() const { return _position; }
    Quat LocalRotation() const { return _rotation; }
    Vec3 LocalScale() const { return _scale; }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Quat rotation);
    void SetLocalScale(Vec3 scale);
    Vec3 Position() const { return _parent ? _parent->ToWorld(_position) : _position; }
    Quat Rotation() const;
    void SetPosition(Vec3 position);
    void SetRotation(Quat rotation);
    const Mat4& World() const; // from local to world
    Vec3 ToWorld(Vec3 local) const { return Vec3(World() * Vec4(local, 1)); }
    Vec3 ToLocal(Vec3 world) const { return Vec3(glm::inverse(World()) * Vec4(world, 1)); }
    unsigned PoseVersion() const { return _poseVersion; } // grows when the world pose changes after somebody saw it

private:
    friend class Component;
    friend class Scene;
    void Refresh();
    void End();
    void Moved();

    Scene& _scene;
    Object* _parent;
    bool _isOn, _isActive = false, _isGoing = false, _needsInjection = false;
    mutable bool _worldIsOld = true;
    Vec3 _position{0}, _scale{1};
    Quat _rotation{1, 0, 0, 0};
    mutable Mat4 _world{1};
    unsigned _poseVersion = 0;
    std::vector<std::unique_ptr<Component>> _components;
    std::vector<std::unique_ptr<Object>> _children;

    void Adopt(std::unique_ptr<Component> component);
};

#include "engine/scene/Object.inl"
