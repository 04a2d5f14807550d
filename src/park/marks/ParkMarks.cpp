#include "park/marks/ParkMarks.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>

#include "core/systems/Infos.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/drawing/Sheet.h"
#include "engine/widgets/text/TextLayout.h"
#include "engine/world/models/ModelBounds.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterProgressBar.h"
#include "park/income/SStationIncome.h"
#include "park/levels/RunningLevel.h"
#include "park/speech/SpeechBubble.h"

static const ServiceKind<ParkMarks> parkMarksKind;

static constexpr float Together = 3;       // units of the park between people who need but one bubble
static constexpr double TapShownFor = 0.5; // seconds
static constexpr float FaceSize = 68, WishSize = 62;
static constexpr Vec2 OrderSize{136, 102};
static constexpr float WordSize = 0.7f;   // of the amount that it stands below
static constexpr float Readable = 32;     // units, of letters
static constexpr float CoinSize = 1.05f;  // of the letters beside it
static constexpr float PaidSize = 1.6f;   // the same, of one that flies to the counter
static constexpr float LuckySize = 1.25f; // of usual sums
static constexpr float CheerSize = 0.6f;  // of what people call out
static constexpr float Hops = 0.05f;      // of a letter's size: words dance
static constexpr float Fading = 0.25f;    // the last part of its time, in which what was said fades

static const PlacedMark Sum{PlacedMark::Rank::Sum, PlacedMark::Side::Above, PlacedMark::WithoutRoom::Hides, true};
static const PlacedMark Word{PlacedMark::Rank::Word, PlacedMark::Side::Middle, PlacedMark::WithoutRoom::Hides, true,
                             120};

static TextLayout OneLine(std::string text, float size, WidgetArt& art) {
    TextFrame frame;
    frame.size = size;
    frame.lineHeight = 1;
    return LayOut({{std::move(text), {}}}, frame, art);
}

// The coin stands before all lines, with a gap between.
static constexpr float CoinRoom = 1.4f; // of the coin, with its rim and that gap
static constexpr float CoinHalf = 0.6f; // of the coin, with its rim
static constexpr float LineGap = 10;    // units, for the rims of lines below each other
Vec2 ParkMarks::SizeOf(const Said& said) {
    Vec2 size(0, LineGap * (static_cast<float>(said.lines.size()) - 1));
    for (const Line& line : said.lines) size = {std::max(size.x, line.text.size.x), size.y + line.text.size.y};
    return size + Vec2(CoinRoom * said.coin, 0);
}
float ParkMarks::CoinAside(const Said& said) { return SizeOf(said).x / 2 - CoinHalf * said.coin; }
float ParkMarks::TextAside(const Said& said) { return CoinRoom * said.coin / 2; }

struct ParkMarks::Brush {
    Sheet& sheet;
    const MarkPlan& plan;
    const float scale; // of all marks

    float SeenPart(Vec2 tip, Vec2 size) const { // of a bubble, which shrinks away before a button covers it
        return plan.SeenPart(tip - Vec2(size.x / 2, 0), tip + size * Vec2(0.5f, 1));
    }

    void Text(const Line& line, Vec2 middle, float grown = 1, float opacity = 1) const {
        const auto write = [&](Color ink, float lower, float fatter) {
            float higher = line.hops;
            for (const auto& letter : line.text.letters) {
                const float size = letter.size * grown;
                sheet.Letter(letter.glyph, middle + letter.place * grown + Vec2(0, size * (higher - lower)), size,
                             ink * Color(1, 1, 1, opacity), size * fatter);
                higher = -higher;
            }
        };
        if (line.outline.a > 0) write(line.outline, 0.03f, 0.165f);
        write(line.rim, 0.04f, 0.095f);
        write(line.color, 0, 0.012f);
    }
};

// The oldest are forgotten.
template <class T>
static void Keep(std::deque<T>& all, T made, double shownFor = ParkMarks::ShownFor) {
    while (!all.empty() && made.began - all.front().began >= shownFor) all.pop_front();
    all.push_back(std::move(made));
}

void ParkMarks::Say(Said said) { Keep(_said, std::move(said)); }

bool ParkMarks::IsInSight(Vec3 place) const {
    static constexpr float Edge = 70; // units
    return glm::all(
        glm::lessThan(glm::abs(_needs->markPlan.OnCanvas(place)), Owner().Find<Rect>()->Size() / 2.f - Edge));
}

// Where its coins gather there is no button, nobody says anything, and the park's name isn't covered.
bool ParkMarks::HasRoomForCoins(Vec3 place) const {
    static constexpr Vec2 Aside{150, 0}, Above{0, 220}; // units
    if (!_needs->earnedCoins.CanFly() || !IsInSight(place)) return false;
    const Vec2 at = _needs->markPlan.OnCanvas(place);
    const Vec2 low = at - Aside, high = at + Aside + Above;
    return _needs->markPlan.SeenPart(low, high) == 1 && !_needs->markPlan.CoversName(low, high);
}

// Great payments stay rare: the next one must bring many times as much as the last, but ever less the longer that is
// ago. The like of it has its turn after seven seconds, ten times as much after half of that.
bool ParkMarks::IsGreat(double amount, bool isLucky) const {
    static constexpr double Rests = 3, AtOnce = 100, Fades = 1.5; // seconds, times, seconds until it is a third
    const double since = _needs->clock.GameTime() - _greatestAt;
    return since >= Rests && (isLucky || amount >= _greatest * AtOnce * std::exp(-since / Fades));
}

// Small, usual or great, by what else the park is paid: most of its money comes from few of its places.
void ParkMarks::ShowPayout(const Payout& payout) {
    static constexpr double Learns = 0.1; // of the way to each payment
    struct Look {
        float size;     // of the usual sum
        float fromAfar; // a part of that
        int coins;
        double lasts; // seconds
    };
    static constexpr Look Small{0.9f, 0.7f, 1, 0.75}, Usual{1.2f, 0.75f, 1, 0.85}, Great{1.75f, 1, 8, 1.15};
    Said said{_needs->clock.GameTime(), payout.owner->MoneyParticlePoint()->Position(), Sum,
              payout.amount - payout.assistantShare, payout.assistantShare};
    const bool isLucky = payout.multiplier > 1;
    if (isLucky) said.terms.push_back(payout.multiplier == 3 ? "Triple" : "Double");
    if (payout.isPromoted) said.terms.push_back("Promoted");
    if (payout.isInstant) said.terms.push_back("Instant");
    said.isDoubled = isLucky || payout.isDoubled;
    if (const Object* till = payout.owner->Till()) {
        const Mesh::Box box = BoundsOf(*till);
        said.place = till->ToWorld(With(box.Centre(), {.y = box.high.y}));
    }
    said.from = said.place;
    said.place.y += _paidHeight;
    const bool isGreat = IsGreat(payout.amount, isLucky) && HasRoomForCoins(said.from);
    const Look look = isGreat ? Great : isLucky || payout.amount >= _usual ? Usual : Small;
    if (isGreat) {
        _greatest = payout.amount;
        _greatestAt = said.began;
    }
    _usual = _usual > 0 ? _usual * std::pow(payout.amount / _usual, Learns) : payout.amount;
    said.size = look.size;
    said.fromAfar = look.fromAfar;
    said.coins = look.coins;
    said.lasts = said.terms.empty() ? look.lasts : ShownFor; // words take longer to read
    Say(std::move(said));
}

void ParkMarks::ShowMoney(double amount, Vec3 place, bool isTips) {
    Said said{_needs->clock.GameTime(), place, Sum, amount};
    said.place.y += isTips ? -_moneyHeight : _moneyHeight;
    if (isTips) {
        said.size *= LuckySize;
        said.isDoubled = true;
        said.mark.side = PlacedMark::Side::Below; // the coins fly off upwards,
        said.waits = 0.35;                        // and leave it in sight by then
    }
    Say(std::move(said));
}
void ParkMarks::ShowWord(const char* term, Vec3 place) { Say({_needs->clock.GameTime(), place, Word, 0, 0, {term}}); }
void ParkMarks::ShowFace(const std::string& icon, Object& over) {
    Keep(_faces, {_needs->clock.GameTime(), over, icon});
}
void ParkMarks::ShowTap(Vec2 finger) { Keep(_taps, {_needs->clock.GameTime(), finger}, TapShownFor); }

void ParkMarks::ShowCarried(double amount, Object& thing, bool isDoubled) {
    static constexpr float Size = 0.8f; // of money that was paid
    std::erase_if(_carried, [](const Carried& old) { return !old.thing; });
    Said said{0, Vec3(0), Sum, amount};
    said.mark.isBrief = false;
    said.size = Size;
    said.isDoubled = isDoubled;
    _carried.push_back({thing, std::move(said)});
}

float ParkMarks::PartOf(double began, double shownFor) const {
    return static_cast<float>((_needs->clock.GameTime() - began) / shownFor);
}

// Where much of the park is in sight most payments are small, and so is one beside a larger one.
float ParkMarks::SizeOfLetters(const Said& said) const {
    static constexpr float Far = 0.65f, Near = 0.85f; // scales of marks
    static constexpr float Beside = 350;              // units
    const MarkPlan& plan = _needs->markPlan;
    const Vec2 here = plan.OnCanvas(said.place);
    const bool stepsBack = said.coins == 1 && std::ranges::any_of(_said, [&](const Said& other) {
                               return other.coins > 0 && other.amount > said.amount &&
                                      PartOf(other.began, other.lasts) < 1 &&
                                      glm::distance(plan.OnCanvas(other.place), here) < Beside;
                           });
    const float near = stepsBack ? 0 : std::clamp((plan.Scale() - Far) / (Near - Far), 0.f, 1.f);
    return std::max(_textSize * said.size * std::lerp(said.fromAfar, 1.f, near), Readable);
}

void ParkMarks::Write(Said& said) const {
    const float size = SizeOfLetters(said), words = std::max(size * WordSize, Readable);
    const auto write = [&](std::string text, float high, Color color, Color rim) {
        said.lines.push_back({OneLine(std::move(text), high, _needs->widgetArt), color, rim, _outline});
    };
    if (said.amount > 0) {
        write(DoubleConverter::ToPrettyString(said.amount), size, said.isDoubled ? _doubledColor : _moneyColor,
              said.isDoubled ? _doubledRim : _moneyRim);
        if (said.coins <= 1) said.coin = size * (said.coins == 1 ? PaidSize : CoinSize);
    }
    if (said.assistantShare > 0)
        write("+ " + DoubleConverter::ToPrettyString(said.assistantShare), words, _shareColor, _shareRim);
    for (const char* term : said.terms) {
        write(_needs->texts.Get(term), said.amount > 0 ? words : _textSize * CheerSize, _wordColor, _wordRim);
        said.lines.back().hops = Hops;
    }
}

void ParkMarks::AddTo(MarkPlan& plan) {
    static constexpr Vec3 OverThing{0, 2, 0};
    for (const SpeechBubble* bubble : In().All<SpeechBubble>())
        if (bubble->Amount() > 0) {
            const Vec2 tip = plan.OnCanvas(bubble->Owner().Position()), size = OrderSize * plan.Scale();
            plan.KeepFree(tip - Vec2(size.x / 2, 0), tip + size * Vec2(0.5f, 1));
        }
    for (Carried& carried : _carried)
        if (carried.thing) Add(carried.said, carried.thing->Position() + OverThing, plan);
    for (Said& said : _said) {
        static constexpr float Late = 0.3f; // of its time: what finds room only then would be a blink
        const float part = PartOf(said.began, said.lasts);
        const bool hadNoRoom = said.mark.placedAt >= 0 && said.mark.opacity == 0;
        if (part < 1 && !(hadNoRoom && part > Late)) Add(said, said.place, plan);
    }
}

void ParkMarks::Add(Said& said, Vec3 place, MarkPlan& plan) const {
    static constexpr Vec2 Air{0.6f, 0.15f}; // of a letter's height, for rims and for what just pops up beside it
    if (said.lines.empty()) Write(said);
    said.mark.of = place;
    said.mark.size = SizeOf(said) + Air * _textSize + Vec2(0, RiseOf(said));
    plan.Add(said.mark);
}

void ParkMarks::Draw(Sheet& sheet) const {
    const Brush brush{sheet, _needs->markPlan, _needs->markPlan.Scale()};
    for (const CharacterInfo* character : _needs->infos.OfType<CharacterInfo>())
        if (character->ProgressBar) DrawProgress(brush, *character->ProgressBar);
    DrawWishes(brush);
    for (const SpeechBubble* bubble : In().All<SpeechBubble>())
        if (bubble->Size() > 0 && bubble->Amount() >= 0)
            DrawOrder(brush, *bubble, brush.plan.OnCanvas(bubble->Owner().Position()));
    for (const Tap& tap : _taps)
        if (const float part = PartOf(tap.began, TapShownFor); part < 1)
            DrawTap(brush, SwitchToRectTransform(tap.finger, Owner()), part);
    for (const Face& face : _faces) DrawFace(brush, face);
    for (const Carried& carried : _carried)
        if (carried.thing) DrawSaid(brush, carried.said, 0.4f);
    for (const Said& said : _said) DrawSaid(brush, said, PartOf(said.began, said.lasts));
}

static float Grown(float part) { // out of a point at first
    return Evaluate(BezierEase::OutBack, std::min(part * 5, 1.f), 1, Ease::UsualOvershoot);
}
static Color Faded(float part) { return {1, 1, 1, std::clamp((1 - part) * 4, 0.f, 1.f)}; }

static float Popped(float seconds) { // can be read at once, and is larger for a moment
    static constexpr float Pops = 0.15f, From = 0.6f, Overshoot = 4;
    return std::lerp(From, 1.f, Evaluate(BezierEase::OutBack, std::min(seconds / Pops, 1.f), 1, Overshoot));
}

// What is over at once rises all the time, and its place is as high as that.
float ParkMarks::RiseOf(const Said& said) {
    static constexpr float Rises = 60; // units
    return said.mark.isBrief ? Rises : 0;
}

Vec2 ParkMarks::MiddleOf(const Said& said, float part) {
    return said.mark.middle + Vec2(0, RiseOf(said) * (part - 0.5f));
}

void ParkMarks::SendCoins() {
    static constexpr float Higher = 0.2f; // than its sum, a part of the coin
    const auto onScreen = [this](Vec2 onCanvas) { return Vec2(Owner().ToWorld(Vec3(onCanvas, 0))); };
    for (Said& said : _said) {
        if (said.coins == 0 || said.lines.empty() || std::exchange(said.areSent, true) || !IsInSight(said.from))
            continue;
        const Vec2 from = onScreen(_needs->markPlan.OnCanvas(said.from)), sum = MiddleOf(said, 0.3f);
        if (said.coins == 1)
            _needs->earnedCoins.Pop(from, onScreen(sum + Vec2(-CoinAside(said), Higher * said.coin)), said.coin,
                                    said.began);
        else
            _needs->earnedCoins.Leap(from, onScreen(sum), said.coins, said.began);
    }
}

void ParkMarks::DrawSaid(const Brush& brush, const Said& said, float part) const {
    static constexpr float Seen = 0.02f;
    const float gone = 1 - std::min((1 - part) / Fading, 1.f), opacity = (1 - gone * gone) * said.mark.opacity;
    const auto shown = static_cast<float>(part * said.lasts - said.waits); // seconds
    if (opacity < Seen || shown < 0) return;
    const float grown = Popped(shown);
    const Vec2 centre = MiddleOf(said, part);
    if (said.coin > 0 && said.coins == 0)
        DrawCoin(brush, centre - Vec2(CoinAside(said), 0) * grown, said.coin * grown, opacity);
    float top = SizeOf(said).y / 2;
    for (const Line& line : said.lines) {
        brush.Text(line, centre + Vec2(TextAside(said), top - line.text.size.y / 2) * grown, grown, opacity);
        top -= line.text.size.y + LineGap;
    }
}

void ParkMarks::DrawCoin(const Brush& brush, Vec2 middle, float size, float opacity) const {
    _needs->earnedCoins.DrawCoin(brush.sheet, middle, size, 0, opacity);
}

void ParkMarks::DrawFace(const Brush& brush, const Face& face) const {
    const float part = PartOf(face.began);
    if (part >= 1 || !face.owner) return;
    const Vec2 middle = brush.plan.OnCanvas(face.owner->Position()) + Vec2(0, FaceSize * 0.5f * brush.scale);
    brush.sheet.Icon({face.icon}, middle, Vec2(FaceSize * brush.scale * Grown(part)), Faded(part));
}

void ParkMarks::DrawProgress(const Brush& brush, const CharacterProgressBar& bar) const {
    static constexpr float Edge = 3; // units around the filling
    const float grown = bar.Size();
    if (grown < 0.05f) return;
    const Vec2 size = Vec2(68, 17) * grown * brush.scale, room = size - 2 * Edge,
               middle = brush.plan.OnCanvas(bar.Owner().Position());
    brush.sheet.Box(middle, size, _darkColor, {.radius = Vec2(size.y / 2)});
    const float width = std::max(room.x * bar.Percent(), room.y);
    brush.sheet.Box(middle - Vec2((room.x - width) / 2, 0), {width, room.y}, _moneyColor, {.radius = Vec2(room.y / 2)});
}

// Who stand together and want the same share a bubble.
void ParkMarks::DrawWishes(const Brush& brush) const {
    std::vector<const SpeechBubble*> shown;
    for (const SpeechBubble* bubble : In().All<SpeechBubble>()) {
        if (bubble->Size() == 0 || bubble->Amount() >= 0) continue;
        const Vec3 place = bubble->Owner().Position();
        const bool isShared = std::ranges::any_of(shown, [&](const SpeechBubble* other) {
            return other->Icon() == bubble->Icon() && glm::distance(other->Owner().Position(), place) < Together;
        });
        if (isShared) continue;
        if (bubble->IsShown()) shown.push_back(bubble); // else it only shrinks away
        DrawWish(brush, *bubble, brush.plan.OnCanvas(place));
    }
}

void ParkMarks::DrawWish(const Brush& brush, const SpeechBubble& bubble, Vec2 tip) const {
    const float size = WishSize * bubble.Size() * brush.scale * brush.SeenPart(tip, Vec2(WishSize * brush.scale));
    if (size < 4) return;
    const Vec2 middle = tip + Vec2(0, size * 0.68f);
    brush.sheet.Icon({"Tail"}, tip + Vec2(0, size * 0.2f), Vec2(size * 0.5f), Color(1));
    brush.sheet.Box(middle, Vec2(size), Color(1), {.radius = Vec2(size * 0.38f), .shadow = 8});
    brush.sheet.Icon({std::string("stations/") + boost::describe::enum_to_string(bubble.Icon(), "")}, middle,
                     Vec2(size * 0.88f), Color(1));
}

// The thing itself, and how many of it are still to come.
void ParkMarks::DrawOrder(const Brush& brush, const SpeechBubble& bubble, Vec2 tip) const {
    const float size = OrderSize.y * bubble.Size() * brush.scale * brush.SeenPart(tip, OrderSize * brush.scale);
    if (size < 4) return;
    const Vec2 middle = tip + Vec2(0, size * 0.64f);
    brush.sheet.Icon({"Tail"}, tip + Vec2(0, size * 0.2f), Vec2(size * 0.46f), Color(1));
    brush.sheet.Box(middle, size / OrderSize.y * OrderSize, Color(1), {.radius = Vec2(size * 0.38f), .shadow = 10});
    brush.sheet.Model(PictureOf(bubble.Icon()), middle - Vec2(size * 0.2f, 0), Vec2(size * 0.88f), Color(1));
    if (bubble.Amount() == 0) return; // all are there: it shrinks away
    brush.Text({OneLine(std::to_string(bubble.Amount()), size * 0.62f, _needs->widgetArt), _darkColor, Color(1)},
               middle + Vec2(size * 0.42f, -size * 0.06f));
}

const std::string& ParkMarks::PictureOf(StationType station) const {
    const auto known = _pictures.find(station);
    return known != _pictures.end()
               ? known->second
               : _pictures.emplace(station, _needs->runningLevel.PictureOf(station, 0)).first->second;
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
        brush.sheet.Icon({"Star"}, middle + far * (i % 2 == 0 ? 1.f : 0.7f) * GetDirection(angle),
                         Vec2(StarSize * (1 - part * part)), Color(1));
    }
}
