#include "park/speech/ParkName.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<ParkName> parkNameKind;

float ParkName::WayOff(Vec2 low, Vec2 high, const std::function<Vec2(Vec3 inPark)>& placeOf) const {
    static constexpr float Gap = 12; // units
    const Vec3 place = Owner().Position();
    const Vec2 middle = placeOf(place), half = placeOf(place + Vec3(_half, 0)) - middle + Gap;
    const Vec2 nameLow = middle - half, nameHigh = middle + half;
    if (low.x > nameHigh.x || high.x < nameLow.x || low.y > nameHigh.y || high.y < nameLow.y) return 0;
    const float up = nameHigh.y - low.y, down = high.y - nameLow.y;
    return up < down ? up : -down;
}
