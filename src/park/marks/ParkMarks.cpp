#include "park/marks/ParkMarks.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <ranges>

#include "core/systems/Infos.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Ease.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"
#include "engine/widgets/text/TextLayout.h"
#include "engine/world/camera/Camera.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterProgressBar.h"
#include "park/income/SStationIncome.h"
#include "park/levels/RunningLevel.h"
#include "park/marks/CarriedIncome.h"
#include "park/speech/DialogueBubble.h"
#include "park/speech/SpeechBubble.h"
#include "ui/base/MUI.h"
#include "ui/elements/CoversPark.h"

static const ServiceKind<ParkMarks> parkMarksKind;

static constexpr float Together = 3;       // units of the park between people who need but one bubble
static constexpr double TapShownFor = 0.5; // seconds
static constexpr float FaceSize = 76, WishSize = 70, OrderSize = 112;
static constexpr float CaptionSize = 0.7f; // of the amount above it
static constexpr float CaptionStep = 0.9f; // of the amount's height

struct ParkMarks::Box {
    Vec2 low, high;

    // Of a text of this size around its middle, with smaller lines below it.
    static Box Of(const std::string& text, float size, std::size_t captions = 0) {
        const Vec2 half = Vec2(0.3f * static_cast<float>(text.size()), 0.6f) * size; // about
        return {-half - Vec2(0, CaptionStep * size * static_cast<float>(captions)), half};
    }
    Box At(Vec2 place, float scale) const { return {place + low * scale, place + high * scale}; }
    bool Meets(const Box& o) const {
        return low.x < o.high.x && high.x > o.low.x && low.y < o.high.y && high.y > o.low.y;
    }
    float DepthIn(const Box& o) const { // up to there it reaches into the other; below 0: not at all
        const Vec2 depth = glm::min(high - o.low, o.high - low);
        return std::min(depth.x, depth.y);
    }
};

struct ParkMarks::Brush {
    Sheet& sheet;
    const Object& canvas;
    const Camera& camera;
    const float scale;             // of all marks
    const float edge;              // of the screen, from its middle
    const Obstacles obstacles;     // of all that is written
    const std::vector<Box> spoken; // where the bubbles of those are who say something

    Vec2 PlaceOf(Vec3 inPark) const { return Vec2(canvas.ToLocal(Vec3(camera.WorldToScreen(inPark), 0))); }
    bool IsInSight(Vec2 place) const { return std::abs(place.x) < edge; }
    Vec2 Inside(Vec2 middle, float width) const { // of the screen, as a whole
        const float room = std::max(edge - width / 2 - 8, 0.f);
        return {std::clamp(middle.x, -room, room), middle.y};
    }
    // What somebody says is read alone: as its bubble grows, words and wishes make way. 1: nothing is said there.
    float Quiet(const Box& at) const {
        static constexpr float Gone = 36; // units inside a bubble
        float quiet = 1;
        for (const Box& bubble : spoken) quiet = std::min(quiet, 1 - at.DepthIn(bubble) / Gone);
        return std::max(quiet, 0.f);
    }
    void Text(const std::string& text, Vec2 middle, float size, Color color, Color rim) const {
        if (!IsInSight(middle)) return;
        TextFrame frame;
        frame.size = size;
        const TextLayout laid = LayOut({{text, {}}}, frame, sheet.art);
        middle = Inside(middle, laid.size.x);
        for (const auto& letter : laid.letters)
            sheet.Letter(letter.glyph, middle + letter.place - Vec2(0, size * 0.05f), letter.size, rim, size * 0.11f);
        for (const auto& letter : laid.letters)
            sheet.Letter(letter.glyph, middle + letter.place, letter.size, color, size * 0.012f);
    }
};

void ParkMarks::ShowPayout(const Payout& payout) {
    Money money{payout.owner->MoneyParticlePoint()->Position(), payout.amount - payout.assistantShare,
                payout.isDoubled ? 1.2f : 1, payout.assistantShare};
    if (payout.multiplier > 1) money.captions.push_back(payout.multiplier == 3 ? "Triple" : "Double");
    if (payout.isPromoted) money.captions.push_back("Promoted");
    if (payout.isInstant) money.captions.push_back("Instant");
    Add(std::move(money));
}
void ParkMarks::ShowMoney(double amount, Vec3 place) { Add(Money{place, amount}); }

void ParkMarks::ShowWord(std::string term, Vec3 place) { Add(Word{place, std::move(term)}); }
void ParkMarks::ShowFace(const std::string& icon, Object& over) { Add(Face{over, icon}); }

void ParkMarks::ShowTap(Vec2 finger) {
    const double now = _needs->clock.GameTime();
    std::erase_if(_taps, [&](const Tap& old) { return now - old.began >= TapShownFor; });
    _taps.push_back({now, finger});
}

void ParkMarks::Add(std::variant<Money, Word, Face> what) {
    const double now = _needs->clock.GameTime();
    const auto shown = std::ranges::find_if(_marks, [&](const Mark& old) { return now - old.began < ShownFor; });
    _marks.erase(_marks.begin(), shown);
    _marks.push_back({now, std::move(what)});
}

float ParkMarks::Scale() const {
    static constexpr float Near = 60, Least = 0.5f; // the first in units of the canvas for one of the park
    const auto& cameras = In().All<Camera>();
    if (cameras.empty()) return 1;
    const Camera& camera = *cameras.back();
    if (camera.HasPerspective()) return 1; // it stands in the middle of the park
    const Vec3 middle = camera.Owner().Position(), right = camera.Owner().Rotation() * Vec3(1, 0, 0);
    const Vec2 unit = camera.WorldToScreen(middle + right) - camera.WorldToScreen(middle);
    return std::clamp(unit.x / Owner().World()[0][0] / Near, Least, 1.f);
}

void ParkMarks::Draw(Sheet& sheet) const {
    const auto& cameras = In().All<Camera>();
    if (cameras.empty()) return;
    const Brush brush{
        sheet, Owner(), *cameras.back(), Scale(), Owner().Find<Rect>()->Size().x / 2, Obstacles(_needs->mUI), Spoken()};
    for (const CharacterInfo* character : _needs->infos.OfType<CharacterInfo>())
        if (character->ProgressBar) DrawProgress(brush, *character->ProgressBar);
    DrawIncomes(brush);
    DrawWishes(brush);
    for (const Tap& tap : _taps)
        if (const double part = (_needs->clock.GameTime() - tap.began) / TapShownFor; part < 1)
            DrawTap(brush, Vec2(Owner().ToLocal(Vec3(tap.finger, 0))), static_cast<float>(part));
    std::vector<Box> taken = Signs();
    for (const Mark& mark : _marks | std::views::reverse) DrawMark(brush, mark, taken);
}

ParkMarks::Box ParkMarks::BoxOf(const Rect& widget) const {
    const auto corners = widget.Corners();
    return {Vec2(Owner().ToLocal(Vec3(corners[0], 0))), Vec2(Owner().ToLocal(Vec3(corners[2], 0)))};
}

std::vector<ParkMarks::Box> ParkMarks::Signs() const {
    static constexpr int First = 2; // rank: arrows and prices are where most money is earned
    std::vector<Box> signs;
    for (const CoversPark* cover : In().All<CoversPark>())
        if (cover->_rank >= First && !cover->_isText) signs.push_back(BoxOf(*cover->Owner().Find<Rect>()));
    return signs;
}

std::vector<ParkMarks::Box> ParkMarks::Spoken() const {
    std::vector<Box> spoken;
    for (const DialogueBubble* bubble : In().All<DialogueBubble>()) {
        if (!bubble->_root->Owner().IsActive()) continue; // its speaker is out of sight
        Box box = BoxOf(*bubble->_root);
        box.low.y = std::min(box.low.y, Owner().ToLocal(Vec3(bubble->_tail->Corners()[0], 0)).y);
        spoken.push_back(box);
    }
    return spoken;
}

void ParkMarks::DrawProgress(const Brush& brush, const CharacterProgressBar& bar) const {
    static constexpr float Edge = 3; // units around the filling
    const float grown = bar.Size();
    if (grown < 0.05f) return;
    const Vec2 size = Vec2(80, 20) * grown * brush.scale, room = size - 2 * Edge,
               middle = brush.PlaceOf(bar.Owner().Position());
    brush.sheet.Box(middle, size, _wordRim, {.radius = Vec2(size.y / 2)});
    const float width = std::max(room.x * bar.Percent(), room.y);
    brush.sheet.Box(middle - Vec2((room.x - width) / 2, 0), {width, room.y}, _moneyColor, {.radius = Vec2(room.y / 2)});
}

// Each as a whole: none that a button or the screen's edge would cut off, or that somebody speaks over.
void ParkMarks::DrawIncomes(const Brush& brush) const {
    static constexpr float Size = 0.8f; // of money that was paid
    for (const CarriedIncome* carried : In().All<CarriedIncome>()) {
        const float opacity = carried->Opacity();
        if (opacity == 0) continue;
        const std::string amount = DoubleConverter::ToPrettyString(carried->Amount());
        const float size = _textSize * Size * brush.scale;
        const Vec2 place = brush.PlaceOf(carried->Owner().Position() + Vec3(0, carried->_height, 0));
        const Box box = Box::Of(amount, size).At(place, 1);
        if (!brush.IsInSight(box.low) || !brush.IsInSight(box.high)) continue;
        if (brush.obstacles.WayOff(box.low, box.high) != Vec2(0)) continue;
        const Color seen(1, 1, 1, opacity * brush.Quiet(box));
        brush.Text(amount, place, size, _moneyColor * seen, _moneyRim * seen);
    }
}

// Who stand together and want the same share a bubble.
void ParkMarks::DrawWishes(const Brush& brush) const {
    std::vector<const SpeechBubble*> shown;
    for (const SpeechBubble* bubble : In().All<SpeechBubble>()) {
        if (bubble->Size() == 0) continue;
        const Vec3 place = bubble->Owner().Position();
        if (bubble->Amount() >= 0) {
            DrawOrder(brush, *bubble, brush.PlaceOf(place));
            continue;
        }
        const bool isShared = std::ranges::any_of(shown, [&](const SpeechBubble* other) {
            return other->Icon() == bubble->Icon() && glm::distance(other->Owner().Position(), place) < Together;
        });
        if (isShared) continue;
        if (bubble->IsShown()) shown.push_back(bubble); // else it only shrinks away
        DrawWish(brush, *bubble, brush.PlaceOf(place));
    }
}

void ParkMarks::DrawWish(const Brush& brush, const SpeechBubble& bubble, Vec2 tip) const {
    const float whole = WishSize * bubble.Size() * brush.scale;
    const float size = whole * brush.Quiet({tip - Vec2(whole / 2, 0), tip + whole * Vec2(0.5f, 1.2f)});
    if (size < 4) return;
    const Vec2 middle = tip + Vec2(0, size * 0.68f);
    brush.sheet.Icon({"Tail"}, tip + Vec2(0, size * 0.2f), Vec2(size * 0.5f), Color(1));
    brush.sheet.Box(middle, Vec2(size), Color(1), {.radius = Vec2(size * 0.38f), .shadow = 8});
    brush.sheet.Icon({std::string("stations/") + boost::describe::enum_to_string(bubble.Icon(), "")}, middle,
                     Vec2(size * 0.88f), Color(1));
}

// The thing itself, and how many of it are still to come.
void ParkMarks::DrawOrder(const Brush& brush, const SpeechBubble& bubble, Vec2 tip) const {
    const float size = OrderSize * bubble.Size() * brush.scale;
    if (size < 4) return;
    const Vec2 middle = tip + Vec2(0, size * 0.64f);
    brush.sheet.Icon({"Tail"}, tip + Vec2(0, size * 0.2f), Vec2(size * 0.46f), Color(1));
    brush.sheet.Box(middle, Vec2(size * 1.34f, size), Color(1), {.radius = Vec2(size * 0.38f), .shadow = 10});
    brush.sheet.Model(PictureOf(bubble.Icon()), middle - Vec2(size * 0.2f, 0), size * 0.88f, Color(1));
    if (bubble.Amount() == 0) return; // all are there: it shrinks away
    brush.Text(std::to_string(bubble.Amount()), middle + Vec2(size * 0.42f, -size * 0.06f), size * 0.62f, _wordRim,
               Color(1));
}

const std::string& ParkMarks::PictureOf(StationType station) const {
    const auto known = _pictures.find(station);
    return known != _pictures.end()
               ? known->second
               : _pictures.emplace(station, _needs->runningLevel.PictureOf(station, 0)).first->second;
}

static float Grown(float part) { // out of a point at first
    return Evaluate(BezierEase::OutBack, std::min(part * 5, 1.f), 1, Ease::UsualOvershoot);
}

void ParkMarks::DrawMark(const Brush& brush, const Mark& mark, std::vector<Box>& taken) const {
    const auto part = static_cast<float>((_needs->clock.GameTime() - mark.began) / ShownFor);
    if (part >= 1) return;
    const float grown = brush.scale * Grown(part);
    const Color fade(1, 1, 1, std::clamp((1 - part) * 4, 0.f, 1.f));
    if (const auto* money = std::get_if<Money>(&mark.what)) {
        const std::string amount = // as what a helping star adds is written below it
            (money->assistantShare > 0 ? "+ " : "+") + DoubleConverter::ToPrettyString(money->amount);
        const float size = _textSize * money->size;
        const Box box = Box::Of(amount, size, money->captions.size() + (money->assistantShare > 0 ? 1 : 0));
        if (const auto at = FreePlace(brush, money->place, part, box, taken))
            DrawMoney(brush, *money, amount, *at, size * grown, fade);
    } else if (const auto* word = std::get_if<Word>(&mark.what)) {
        const std::string text = _needs->texts.Get(word->term);
        const Box box = Box::Of(text, _textSize);
        static constexpr float Near = 120; // units: beyond, nobody would seem to say it
        if (glm::length(WayOff(brush, word->place, box)) > Near) return;
        const auto at = FreePlace(brush, word->place, part, box, taken);
        const float quiet = at ? brush.Quiet(box.At(*at, brush.scale)) : 0;
        if (quiet == 0) return;
        const Color seen = fade * Color(1, 1, 1, quiet);
        brush.Text(text, *at, _textSize * grown, _wordColor * seen, _wordRim * seen);
    } else if (const auto* face = std::get_if<Face>(&mark.what); face->owner)
        brush.sheet.Icon({face->icon}, brush.PlaceOf(face->owner->Position()) + Vec2(0, FaceSize * 0.5f * brush.scale),
                         Vec2(FaceSize * grown), fade);
}

// What is written rises, and makes way for what is newer and for signs. None where it can't be seen, or would be far
// from its owner.
std::optional<Vec2> ParkMarks::FreePlace(const Brush& brush, Vec3 from, float part, const Box& text,
                                         std::vector<Box>& taken) const {
    static constexpr float MostLines = 4;
    const Vec2 risen = brush.PlaceOf(from + Vec3(0, _riseDistance * Evaluate(BezierEase::OutQuad, part), 0));
    if (!brush.IsInSight(risen)) return {};
    const Vec2 place = brush.Inside(risen, 2 * text.high.x * brush.scale) + WayOff(brush, from, text);
    const auto boxAt = [&](float up) { return text.At(place + Vec2(0, up), brush.scale * Grown(part)); };
    float up = 0;
    for (auto other = taken.begin(); other != taken.end();) {
        if (!boxAt(up).Meets(*other)) {
            ++other;
            continue;
        }
        up += other->high.y - boxAt(up).low.y + 0.1f;
        other = taken.begin();
    }
    if (up > MostLines * _textSize * brush.scale) return {};
    taken.push_back(boxAt(up));
    return place + Vec2(0, up);
}

// Off buttons, and off the park's name. The same for all of its way up, so that it rises evenly.
Vec2 ParkMarks::WayOff(const Brush& brush, Vec3 from, const Box& text) const {
    const Vec2 start = brush.PlaceOf(from), end = brush.PlaceOf(from + Vec3(0, _riseDistance, 0));
    Box box = text.At(brush.Inside(start, 2 * text.high.x * brush.scale), brush.scale);
    box.high.y += end.y - start.y;
    return brush.obstacles.WayOff(box.low, box.high).value_or(Vec2(0));
}

// A ring and stars fly out from under the finger, as large from near as from afar.
void ParkMarks::DrawTap(const Brush& brush, Vec2 middle, float part) {
    static constexpr float Radius = 150, StarSize = 84;
    static constexpr int Stars = 8;
    const float far = Radius * Evaluate(BezierEase::OutQuad, 0.25f + 0.75f * part);
    brush.sheet.Box(middle, Vec2(2 * far), Color(0),
                    {.radius = Vec2(far), .edge = 22 * (1 - part), .edgeColor = Color(1, 1, 1, 1 - part * part)});
    for (int i = 0; i < Stars; ++i) {
        const float angle = glm::two_pi<float>() * static_cast<float>(i) / Stars;
        brush.sheet.Icon({"Star"}, middle + far * (i % 2 == 0 ? 1.f : 0.7f) * Vec2(std::cos(angle), std::sin(angle)),
                         Vec2(StarSize * (1 - part * part)), Color(1));
    }
}

void ParkMarks::DrawMoney(const Brush& brush, const Money& money, const std::string& amount, Vec2 at, float size,
                          Color fade) const {
    brush.Text(amount, at, size, _moneyColor * fade, _moneyRim * fade);
    if (money.assistantShare > 0) {
        at.y -= size * CaptionStep;
        brush.Text("+ " + DoubleConverter::ToPrettyString(money.assistantShare), at, size, _shareColor * fade,
                   _shareRim * fade);
    }
    for (const char* term : money.captions) {
        at.y -= size * CaptionStep;
        brush.Text(_needs->texts.Get(term), at, size * CaptionSize, _wordColor * fade, _wordRim * fade);
    }
}
