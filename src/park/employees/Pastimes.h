#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

class Animator;
class CharacterInfo;
class Figure;
class Infos;
class PooledParticleSystem;

// How a helper passes the time until somebody needs him: each begins with something else and changes at a time of his
// own, and neighbours have a chat now and then. Only for the eye.
class Pastimes : public Component, public ShownMotion {
public:
    struct Pastime {
        std::string moves;        // a state of the animator
        TemplateOf<Figure> thing; // what he needs for it
        bool snores = false;
    };
    std::vector<Pastime> _pastimes; // one after the other

    void Start() override;
    void Show(double time) override;

    bool IsBusy() const { return _now; }                      // else he only stands there
    const Pastimes* TalksTo() const { return _friend.Get(); } // whom he faces

private:
    bool IsFree() const;
    void ChooseAnother(double time);
    void Talk(Pastimes& other, const Pastime& how, double until);
    Pastimes* Neighbour() const;
    void Move();
    void Hold(TemplateOf<Figure> thing);
    void Snore(bool snores);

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
    Ref<Pastimes> _friend;
    double _until = 0;
    std::string _moves = "Idle"; // the last ones that he began
    TemplateOf<Figure> _held;
    Ref<PooledParticleSystem> _zs;
    bool _snores = false;
};
BOOST_DESCRIBE_STRUCT(Pastimes::Pastime, (), (moves, thing, snores))
BOOST_DESCRIBE_STRUCT(Pastimes, (), (_pastimes))
