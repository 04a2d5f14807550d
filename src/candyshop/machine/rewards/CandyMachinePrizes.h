#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Given.h"

class GemPromise;
class Label;
class Reward;
class Texts;
class Tweens;

// A prize of the claw machine: its picture, and how much of it.
class CandyMachinePrize : public Component {
public:
    Ref<Object> _picture; // holds that of the reward
    Ref<Label> _amount;
    Ref<Label> _name; // in its place, where the picture alone says too little
};
BOOST_DESCRIBE_STRUCT(CandyMachinePrize, (), (_picture, _amount, _name))

// Shows prizes side by side, equal things in one.
class CandyMachinePrizes : public Component {
public:
    TemplateOf<CandyMachinePrize> _prize;

    int Show(const std::vector<std::unique_ptr<Reward>>& rewards); // so many things
    Sequence PopIn() const;                                        // one after the other

    struct Shown {
        const Reward* reward; // the first of its kind
        double amount;        // of all
        std::string label;
    };
    static std::vector<Shown> Merge(const std::vector<std::unique_ptr<Reward>>& rewards);

private:
    std::string NameOf(const Shown& shown) const; // empty: everybody knows it

    friend Container;
    struct Needs {
        Templates& templates;
        const GemPromise& gemPromise;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Ref<Object>> _shown;
    Subscriptions _promises;
};
BOOST_DESCRIBE_STRUCT(CandyMachinePrizes, (), (_prize))
