/*
 * Plays the flight of a perk's picture after a purchase: it ducks, rises, turns and falls back,
 * while paid gems fly into it. Play resets what an earlier use left behind and starts gems and
 * jump together. The jump ends in Land after Stamps seconds, the moment for which the list's row
 * waits. The cheer has to stand in its final place before Play, as the gems' start is converted
 * into its own coordinates.
 */
#include "economy/perks/PerkCheer.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<PerkCheer> perkCheerKind;

void PerkCheer::Play(const std::string& picture, std::optional<Vec2> gemsFrom) {
    _picture->SetModel(picture);
    // The instance comes from a pool, and the last Land left the ring switched on.
    _ring->Owner().SetActive(false);
    for (Rect* gem : _gems) gem->Owner().SetActive(gemsFrom.has_value());
    if (gemsFrom) FlyGems(SwitchToRectTransform(*gemsFrom, Owner()));
    Jump();
}

void PerkCheer::Jump() {
    static constexpr double Ducks = 0.07, Rises = 0.2, Swells = 0.28, Turns = 0.4, Falls = 0.13; // seconds
    static constexpr float High = 34;                                                            // units
    Tweens& tweens = _needs->tweens;
    Object& picture = _picture->Owner();
    Rect& place = *picture.Find<Rect>();
    picture.SetActive(true);
    picture.SetLocalScale(Vec3(1));
    const auto turn = [&picture](float degrees) { picture.SetLocalRotation(Turned({0, degrees, 0})); };
    // Ducking and rising end at 0.07 + 0.2 = 0.27 seconds, which is also when the turn starts: 0.8
    // - 0.13 - 0.4. Swelling ends at 0.55 and the turn at 0.67, where the fall begins, and that
    // ends at 0.8. Longer steps need this sum checked, or they overlap with the fall.
    tweens.InOrder()
        .Append(tweens.Scale(picture, Vec3(0.8f), Ducks))
        .Append(tweens.Scale(picture, Vec3(1.65f), Rises).With(Ease::OutBack))
        .Join(MoveTo(tweens, place, {0, High}, Rises).From(Vec2(0)))
        .Append(tweens.Scale(picture, Vec3(1.95f), Swells).With(Ease::InOutSine))
        .Insert(Stamps - Falls - Turns, tweens.Value(0, 360, Turns, turn).With(Ease::InOutSine))
        .Insert(Stamps - Falls, tweens.Scale(picture, Vec3(1), Falls).With(Ease::InQuad))
        .Insert(Stamps - Falls, MoveTo(tweens, place, Vec2(0), Falls).With(Ease::InQuad))
        .Call([this] { Land(); })
        .On(*this);
}

// Along the counters and down the row of pictures, so that they cross no words.
void PerkCheer::FlyGems(Vec2 from) {
    static constexpr double Flies = 0.38, OneByOne = 0.045; // seconds
    static constexpr float Bends = 0.2f;                    // share of the way to the side, from the picture
    // The middle point of the curve, level with the start but near the picture's column. From
    // (-300, 500) it is (-60, 500), so a gem first runs sideways and then down.
    const Vec2 bend(Bends * from.x, from.y);
    for (double after = 0; Rect * gem : _gems) {
        const auto fly = [&place = *gem, from, bend](float done) {
            // Mixing the two mixes gives a quadratic curve from the start to the picture at (0,
            // 0). In the example it passes (-105, 375) halfway.
            const Vec2 first = glm::mix(from, bend, done), second = glm::mix(bend, Vec2(0), done);
            place.SetAnchoredPosition(glm::mix(first, second, done));
            // A gem grows from 0 to full size in the first quarter, keeps it until 0.85 of the
            // way, and shrinks to 0.4 at the end.
            place.Owner().SetLocalScale(Vec3(std::min({4 * done, 1.f, 0.4f + 4 * (1 - done)})));
        };
        // Puts the gem at its start with scale 0, so one that still waits for its turn is not seen
        // where its last flight ended.
        fly(0);
        _needs->tweens.Value(0, 1, Flies, fly)
            .With(Ease::InOutSine)
            .After(after)
            .Then([&object = gem->Owner()] { object.SetActive(false); })
            .On(*this);
        // The third gem leaves after 0.09 seconds.
        after += OneByOne;
    }
}

void PerkCheer::Land() {
    static constexpr double Runs = 0.4; // seconds
    _picture->Owner().SetActive(false); // the list shows it again
    _sparks->Play();
    _ring->Owner().SetActive(true);
    // The ring grows and fades over the same time, so it is gone when it is widest.
    _needs->tweens.Scale(_ring->Owner(), Vec3(1.5f), Runs).From(Vec3(0.9f)).On(*this);
    FadeTo(_needs->tweens, *_ring, 0, Runs).From(1).With(Ease::InQuad).On(*this);
}
