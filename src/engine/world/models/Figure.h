#pragma once
#include <boost/describe.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Animations.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"

class Animator;

// A character as it looks: rigid parts on the joints of the skeleton that all characters share, moved by the animator
// beside it.
class Figure : public Component {
public:
    using ListedAs = Figure;

    struct Worn {
        std::string joint;
        RecipeName recipe;
        std::vector<std::string> tints; // up to three names of _colors
    };
    std::map<std::string, Worn> _parts; // "Hair", "Torso", ...
    std::map<std::string, Color> _colors;
    float _size = 1;
    std::map<std::string, std::vector<Ref<Object>>> _held; // by joint: objects that go along with it, such as a hand

    struct Part {
        std::shared_ptr<const Mesh> mesh;
        Mat4 place{1}; // from the part to the figure's object
        Tints tints{Color(1), Color(1), Color(1)};
        std::size_t joint = 0; // of the skeleton
    };
    std::vector<Part> parts; // as drawn
    Finish finish;

    void CheckSettings(const ContentCheck& check) const;
    void Dye(const std::string& color, Color value); // one of _colors, from now on
    void TakePose();                                 // as the animator is now; for who draws it

private:
    struct Held {
        Ref<Object> object;
        std::size_t joint;
        Mat4 fromJoint;
    };
    void Dress();
    void Tint(const Worn& worn, Part& part) const;
    std::size_t JointNamed(const std::string& name) const;

    friend Container;
    struct Needs {
        Recipes& recipes;
        Animations& animations;
    };
    Given<Needs> _needs;
    const Animator* _animator = nullptr;
    std::vector<Held> _holds;
    bool _isDressed = false;
};
BOOST_DESCRIBE_STRUCT(Figure::Worn, (), (joint, recipe, tints))
BOOST_DESCRIBE_STRUCT(Figure, (), (_parts, _colors, _size, _held))
