#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"

class Animator;
class Figure;

// Shows how a guest likes what he does: by his face, and by what he has with him. Only for the eye. Who has a face of
// his own, such as a moustache, always looks the same.
class Mood : public Component, public ShownMotion {
public:
    struct Face {
        std::string state;     // of the animator beside it
        std::vector<int> ways; // only of those whose "IdleRandom" is one of these; without any: of all
        TemplateOf<Figure> face;
    };
    std::vector<Face> _faces;       // the first that fits
    TemplateOf<Figure> _belongings; // what he has with him as he walks and waits with free hands

    void Start() override;
    void Show(double time) override;

private:
    TemplateOf<Figure> FaceNow() const;
    bool HasFreeHands() const;

    Animator* _animator = nullptr;
    Figure* _figure = nullptr;
    TemplateOf<Figure> _shown, _carried;
};
BOOST_DESCRIBE_STRUCT(Mood::Face, (), (state, ways, face))
BOOST_DESCRIBE_STRUCT(Mood, (), (_faces, _belongings))
