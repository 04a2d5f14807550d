#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/widgets/drawing/Tone.h"

class Panel;

// A card in a list, in the pale colour of its kind behind a picture on a stronger ground. The hero of the list is all
// in that, and stands out like a thick button, with light round its picture: the eye begins there.
class KindCard : public Component {
public:
    Panel* _ground = nullptr; // of its picture
    Object* _light = nullptr;

    void SetKind(const Gradient& color);
    void SetHero(bool isHero);

private:
    void Paint() const;

    Gradient _kind;
    bool _isHero = false;
};
BOOST_DESCRIBE_STRUCT(KindCard, (), (_ground, _light))
