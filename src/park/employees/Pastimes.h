#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"

class Animator;
class CharacterInfo;
class Figure;
class Infos;

// How a helper dozes until somebody needs him: another way each time, and none that a neighbour is at. Only for the
// eye.
class Pastimes : public Component, public ShownMotion {
public:
    struct Pastime {
        std::string moves;        // a state of the animator
        TemplateOf<Figure> thing; // what he needs for it
    };
    std::vector<Pastime> _pastimes; // one after the other

    void Start() override;
    void Show(double time) override;

    bool IsDozing() const { return _now; } // else he only stands there

private:
    bool IsAsleep() const;
    void Choose();
    bool HasNeighbourAt(const Pastime& pastime) const;
    void Move();
    void Hold(TemplateOf<Figure> thing);

    friend Container;
    struct Needs {
        Infos& infos;
    };
    Given<Needs> _needs;
    CharacterInfo* _person = nullptr;
    Animator* _animator = nullptr;
    Figure* _figure = nullptr;
    std::size_t _turn = 0;
    const Pastime* _now = nullptr;
    double _dozesFrom = 0;
    std::string _moves = "Idle"; // the last ones that he began
    TemplateOf<Figure> _held;
};
BOOST_DESCRIBE_STRUCT(Pastimes::Pastime, (), (moves, thing))
BOOST_DESCRIBE_STRUCT(Pastimes, (), (_pastimes))
