#pragma once
#include <boost/describe.hpp>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class MPiggyBank;
class Tweens;

// The piggy bank itself, in the diorama beside this. Its gems fall into it as it appears.
class PiggyBankModel : public Component {
public:
    void Enable() override;

private:
    void DropGems(Object& gems, float part);

    friend Container;
    struct Needs {
        const MPiggyBank& mPiggyBank;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    struct Place {
        Object* gem;
        Vec3 at, scale;
    };
    std::vector<Place> _places; // where they lie at the end
    std::optional<Quat> _rest;
};
BOOST_DESCRIBE_STRUCT(PiggyBankModel, (), ())
