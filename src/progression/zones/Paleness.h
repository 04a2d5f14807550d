#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Object.h"

class Model;

// On the sign of a zone that isn't open yet, and on lots where a building is to come: while it is there, the colours
// below an object are pale.
class Paleness : public Component {
public:
    Ref<Object> _models;
    float _strength = 0.5f; // 0 to 1

    void Change(float strength);
    std::vector<Model*> Models() const; // that it makes pale: not its own one

    void Enable() override { Mute(_strength); }
    void Disable() override { Mute(0); }

private:
    void Mute(float paleness) const;
};
BOOST_DESCRIBE_STRUCT(Paleness, (), (_models, _strength))
