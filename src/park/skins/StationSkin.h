#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"

class Tweens;

// One look of a building or of one of its spots: shows its own object, and more if there are.
class StationSkin : public Component {
public:
    std::vector<Ref<Object>> _objects;           // shown and hidden along with it
    std::vector<Ref<Object>> _pivots;            // bounce when it appears; its own object when left out
    std::vector<float> _pivotAnimationAmplitude; // of each pivot; 1 when left out

    virtual void Show(bool immediate); // without a bounce
    virtual void Hide();

protected:
    void AnimateBuildingBounce() const;

private:
    void Animate(Object& pivot, float amplitude) const;
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(StationSkin, (), (_objects, _pivots, _pivotAnimationAmplitude))

// A look that gives other shapes and colours to parts that are always there.
class MultiMeshSkin : public StationSkin {
public:
    struct Element {
        Ref<::Model> Model;
        RecipeName Recipe;
        Tints Tint{Color(1), Color(1), Color(1)};
    };
    std::vector<Element> _elements;

    void Show(bool immediate) override;
    void Hide() override;
};
BOOST_DESCRIBE_STRUCT(MultiMeshSkin::Element, (), (Model, Recipe, Tint))
BOOST_DESCRIBE_STRUCT(MultiMeshSkin, (StationSkin), (_elements))
