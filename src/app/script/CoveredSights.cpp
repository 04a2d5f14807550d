#include "app/script/CoveredSights.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <span>

#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"

static constexpr int Moment = 2; // seconds

namespace {

// What lies over others on purpose, by the names of what both are in; "" is anything.
struct Meant {
    const char *covered, *by;
};
constexpr Meant AllMeant[] = {
    {"", "PlayerDialogue"}, // speaks about whatever is open
    {"", "Arrow"},          // points at what to tap
    {"", "PassingTip"},     // answers a tap beside what was tapped
    {"", "ReadTip"},
    {"", "CandyQuestDone"}, // passes by
    {"", "TravelBoxLevelUp"},
    {"Flying", "Flying"},         // what quick taps have brought
    {"", "OutfitsInfo"},          // tells about the set whose sign was tapped
    {"", "BuildingUnlockWindow"}, // a card opens beside its building
    {"", "BuildingUpgradeWindow"},
    {"", "SweetUpgradeWindow"},
    {"Running", "Boosts"},                // until the next touch
    {"List", "Big"},                      // the lesson on Sweet Bay's quests speaks in their light
    {"DialogueBubble", "Canvas"},         // stays beside who says it, behind buttons and windows
    {"DialogueBubble", "DialogueBubble"}, // whoever speaks last
    {"Marks", "Marks"},                   // where too many hang close together
    {"Text", "Here"},                     // the open tab's own face
    {"Marker", "Ads"},                    // in place of the common marker
    {"Words", "Boosted"},                 // in place of the words about an investor's gift
    {"Card", "Spark"},                    // twinkles round a splendid thing
    {"Steps", "Splash"},                  // drops, as another quest counts
    {"Bar", "Enough"},                    // in place of the count of an idea's copies
    {"Level", "Fate"},                    // in place of the level of clothes that will be used up
    {"Enter", "Done"},                    // in place of the button, once all is done
    {"Go", "Later"},                      // in place of the button, for who came too early
    {"Logo", "Logo"},                     // each letter stands on its own dark foot
};

struct Box { // pixels
    Vec2 low{1e6f}, high{-1e6f};
    void Add(Vec2 point) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    bool Meets(const Box& other) const {
        return glm::all(glm::lessThan(low, other.high)) && glm::all(glm::lessThan(other.low, high));
    }
};

// A text or button, and the points by which it is known: the middle of each letter, or some all over it.
struct Face {
    const Object* object;
    std::vector<Vec2> points = {};
    Box box = {};
    const Object* coveredBy = nullptr;

    void Add(Vec2 point) {
        points.push_back(point);
        box.Add(point);
    }
};

} // namespace

static bool IsPartOf(const Object* part, const Object* whole) {
    while (part && part != whole) part = part->Parent();
    return part;
}

static bool IsIn(const Object* object, std::string_view name) {
    while (object && !name.empty() && object->name != name) object = object->Parent();
    return object;
}

static bool IsMeant(const Object& covered, const Object& by) {
    return std::ranges::any_of(
        AllMeant, [&](const Meant& meant) { return IsIn(&covered, meant.covered) && IsIn(&by, meant.by); });
}

static std::string PathOf(const Object& object) {
    return object.Parent() ? PathOf(*object.Parent()) + '/' + object.name : object.name;
}

static float OpacityOf(const SheetQuad& quad) {
    return quad.alpha * static_cast<float>(std::min(quad.top.a, quad.bottom.a)) / 255;
}

static bool IsReadable(const SheetQuad& quad) { return OpacityOf(quad) > 0.5f; }

// Scenes with figures are see-through for the most part.
static bool Hides(const SheetQuad& quad) {
    const bool isSolid =
        quad.kind == SheetQuad::Box || quad.kind == SheetQuad::Field || quad.kind == SheetQuad::Picture;
    return isSolid && quad.fade == 0 && OpacityOf(quad) > 0.8f;
}

static Box BoxOf(const SheetQuad& quad) {
    const Vec2 reach = glm::abs(quad.right) * quad.half.x + glm::abs(quad.up) * quad.half.y;
    return {glm::max(quad.middle - reach, Vec2(quad.clip)),
            glm::min(quad.middle + reach, Vec2(quad.clip.z, quad.clip.w))};
}

// All but boxes is taken to be round, as its corners are mostly empty.
static bool LiesOver(const SheetQuad& quad, Vec2 point) {
    if (!ClipArea{Vec2(quad.clip), Vec2(quad.clip.z, quad.clip.w)}.Contains(point)) return false;
    const Vec2 from = glm::inverse(glm::mat2(quad.right, quad.up)) * (point - quad.middle) / quad.half;
    const bool isBox = quad.kind == SheetQuad::Box || quad.kind == SheetQuad::Hole;
    return isBox ? std::max(std::abs(from.x), std::abs(from.y)) < 1 : glm::length(from) < 0.75f;
}

static bool Fills(const Box& box, Vec2 screen) {
    return glm::all(glm::lessThanEqual(box.low, Vec2(1))) && glm::all(glm::greaterThanEqual(box.high, screen - 1.f));
}

static bool IsVisible(const ShownWidget& widget, Vec2 point, Vec2 screen) {
    return widget.clip.Contains(point) && ClipArea{Vec2(0), screen}.Contains(point);
}

static Face FaceOf(const ShownWidget& widget, std::span<const SheetQuad> quads, Vec2 screen) {
    Face face{&widget.rect->Owner()};
    if (dynamic_cast<const Label*>(widget.graphic)) {
        for (const SheetQuad& letter : quads)
            if (IsReadable(letter) && IsVisible(widget, letter.middle, screen)) face.Add(letter.middle);
    } else if (dynamic_cast<const Button*>(widget.target) && widget.takesTouches &&
               std::ranges::any_of(quads, IsReadable)) {
        const auto corners = widget.rect->Corners();
        if (Fills({corners[0], corners[2]}, screen)) return face; // a tap anywhere
        for (const float x : {0.25f, 0.5f, 0.75f})
            for (const float y : {0.25f, 0.5f, 0.75f}) {
                const Vec2 point = corners[0] + (corners[3] - corners[0]) * x + (corners[1] - corners[0]) * y;
                if (IsVisible(widget, point, screen)) face.Add(point);
            }
    }
    return face;
}

// What darkens the whole screen begins a new picture; a lesson's light leaves the button that it shines on.
static void Darken(std::vector<Face>& faces, const SheetQuad& quad, Vec2 screen) {
    if (OpacityOf(quad) < 0.15f) return;
    if (quad.kind == SheetQuad::Hole)
        std::erase_if(faces, [&](const Face& face) {
            return std::ranges::any_of(face.points, [&](Vec2 point) { return !LiesOver(quad, point); });
        });
    else if (Fills(BoxOf(quad), screen))
        faces.clear();
}

std::vector<CoveredSights::Pair> CoveredSights::FindNow() {
    const Vec2 screen = _screen.Size.Get();
    std::vector<Face> faces;
    _sheet.Clear();
    for (const ShownWidget& widget : _interface.Shown()) {
        const std::size_t first = _sheet.Quads().size();
        if (widget.graphic && widget.alpha > 0) {
            _sheet.Begin(*widget.rect, widget.alpha, widget.clip, widget.tone, widget.pressed);
            widget.graphic->Draw(_sheet);
        }
        const auto drawn = std::span(_sheet.Quads()).subspan(first);
        const Object& object = widget.rect->Owner();
        for (const SheetQuad& quad : drawn) {
            Darken(faces, quad, screen);
            if (!Hides(quad)) continue;
            const Box box = BoxOf(quad);
            for (Face& face : faces)
                if (!face.coveredBy && box.Meets(face.box) &&
                    std::ranges::any_of(face.points, [&](Vec2 point) { return LiesOver(quad, point); }) &&
                    !IsPartOf(&object, face.object) && !IsMeant(*face.object, object))
                    face.coveredBy = &object;
        }
        if (Face face = FaceOf(widget, drawn, screen); !face.points.empty()) faces.push_back(std::move(face));
    }
    std::vector<Pair> covered;
    for (const Face& face : faces)
        if (face.coveredBy) covered.emplace_back(face.object, face.coveredBy);
    return covered;
}

std::vector<std::string> CoveredSights::Look() {
    std::vector<std::string> named;
    std::map<Pair, int> seconds;
    for (const Pair& pair : FindNow()) {
        const auto before = _coveredSeconds.find(pair);
        const int now = seconds[pair] = before == _coveredSeconds.end() ? 0 : before->second + 1;
        if (now < Moment) continue;
        std::string name = PathOf(*pair.first) + " is covered by " + PathOf(*pair.second);
        std::erase_if(name, [](char c) { return std::isdigit(c); }); // one of each kind is enough
        if (_named.insert(name).second) named.push_back(name);
    }
    _coveredSeconds = std::move(seconds);
    return named;
}
