/*
 * Builds the digits of a level as a new mesh, gives it to the label, and pops the plate by scaling
 * its owner.
 */
#include "events/icecream/stand/StandNumber.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/MeshMaker.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/Recipe.h"

static const ContentKind<StandNumber> standNumberKind;

void StandNumber::Show(int level) {
    Recipe::Word digits;
    digits.text = std::to_string(level);
    digits.height = _height;
    digits.color.steps = {{"white"}};
    auto mesh = std::make_shared<Mesh>();
    MeshMaker maker(*mesh, _needs->recipes);
    digits.AddTo(maker);
    _levelLabel->Show(std::move(mesh));

    static constexpr double Half = 1 / 6.; // seconds
    Tweens& tweens = _needs->tweens;
    // A pop still running is dropped, or two sequences would write the same scale.
    tweens.Kill(*this);
    tweens.InOrder()
        .Append(tweens.Scale(Owner(), Vec3(1.35f), Half).From(Vec3(1)).With(Ease::OutQuart))
        .Append(tweens.Scale(Owner(), Vec3(1), Half).With(Ease::InSine))
        .On(*this);
}

void StandNumber::Disable() {
    _needs->tweens.Kill(*this);
    // The kill can stop a pop midway and leave the plate swollen.
    Owner().SetLocalScale(Vec3(1));
}
