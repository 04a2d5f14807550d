/*
 * Shows an upgrade's gain as a number that lands, beats once and rests, with sparkles, and a
 * sunrise where there is one. The sizes follow the height of the row it plays in.
 */
#include "economy/upgrades/UpgradeFeast.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<UpgradeFeast> upgradeFeastKind;

void UpgradeFeast::Play(const std::string& gain, double seconds) {
    static constexpr double Lands = 0.16, Beats = 0.16, Rises = 0.14, Sets = 0.1; // seconds
    static constexpr float From = 1.3f, Swells = 1.14f;                           // times its size
    static constexpr float Height = 252; // units, of a row in which all has its own size
    // A row 126 high plays everything at half size.
    const float size = Owner().Find<Rect>()->Size().y / Height;
    for (const auto& burst : Owner().FindAllBelow<SparkleBurst>()) burst->Owner().SetLocalScale(Vec3(size));
    Tweens& tweens = _needs->tweens;
    _gain->SetText(gain);
    Object& number = *_gain->Owner().Parent();
    tweens.InOrder()
        .Append(tweens.Scale(number, Vec3(size), Lands).From(Vec3(size * From)).With({Ease::OutBack, 3}))
        .Append(tweens.Scale(number, Vec3(size * Swells), Beats / 2))
        .Append(tweens.Scale(number, Vec3(size), Beats / 2).With(Ease::InOutSine))
        .On(*this);
    if (!_sunrise) return;
    tweens.Scale(*_sunrise, Vec3(size), Rises).From(Vec3(0)).With(Ease::OutBack).On(*this);
    // Starts so that it ends with the feast: for 1.5 seconds it begins at 1.4. With less than 0.24
    // seconds it would overlap the rise.
    tweens.Scale(*_sunrise, Vec3(0), Sets).With(Ease::InQuad).After(seconds - Sets).On(*this);
}
