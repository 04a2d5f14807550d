#pragma once
#include <boost/describe.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/Animations.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"

class Animator;
class Camera;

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
    using Parts = std::map<std::string, Worn>; // "Hair", "Torso", ...
    Parts _parts;
    std::map<std::string, TemplateOf<Figure>> _wears; // over that, each in a place of its own: see Wear
    std::map<std::string, Color> _colors;
    float _size = 1;
    Vec3 _stature{1};                   // how wide, high and deep it is from its feet to its neck
    std::map<std::string, Vec3> _build; // by joint: how wide, high and deep its parts are, besides
    bool _isUnworn = false; // things to wear by themselves: without the skin that belongs to them, such as hands
    std::map<std::string, std::vector<Object*>> _held; // by joint: objects that go along with it, such as a hand

    struct Part {
        std::shared_ptr<const Mesh> mesh;
        Mat4 place{1}; // from the part to the figure's object
        Tints tints{Color(1), Color(1), Color(1)};
        std::size_t joint = 0;                // of the skeleton
        Vec3 build{1};                        // of its size
        std::array<const Color*, 3> colors{}; // of the tints; none: white
    };
    std::vector<Part> parts; // as drawn
    Finish finish;
    float grown = 1;  // so many times its size, whoever it looks like
    Mat4 swelling{1}; // of what carries it, such as a slide: it looks to be there, while it stays where it is

    void CheckSettings(const ContentCheck& check) const;
    void Dye(const std::string& color, Color value); // one of _colors, from now on

    // Shows the parts of another figure, in the colours of this one: they hide its own of the same names. What it wore
    // in that place comes off; without anything new, its own parts show again.
    void Wear(const std::string& place, TemplateOf<Figure> thing);
    void LookLike(TemplateOf<Figure> other); // its parts, colours, size and stature; what is worn stays on

    void TakePose(int roundness = 1, float larger = 1); // as the animator is now; for who draws it. See Recipes

    // How many times their size people are drawn: the more of the park is seen, the larger, so that their faces, hats
    // and poses can still be told. What goes with them in the picture, such as what shows over their heads, follows.
    static float LargerFor(const Camera& camera);

private:
    struct Held {
        Object* object;
        std::size_t joint;
        Mat4 fromJoint;
    };
    void Dress();
    Parts ShownParts() const;
    Part Make(const Worn& worn) const;
    void TakeHolds();
    std::size_t JointNamed(const std::string& name) const;

    friend Container;
    struct Needs {
        Recipes& recipes;
        Animations& animations;
        Templates& templates;
    };
    Given<Needs> _needs;
    const Animator* _animator = nullptr;
    std::vector<Held> _holds;
    bool _isPosed = false, _isDressed = false;
    int _roundness = 1;
};
BOOST_DESCRIBE_STRUCT(Figure::Worn, (), (joint, recipe, tints))
BOOST_DESCRIBE_STRUCT(Figure, (), (_parts, _wears, _colors, _size, _stature, _build, _isUnworn, _held))
