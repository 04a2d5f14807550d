#pragma once
#include <boost/describe.hpp>
#include <map>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/widgets/Graphic.h"
#include "park/stations/StationType.h"

class CharacterProgressBar;
class Clock;
class Infos;
class MUI;
class Rect;
class RunningLevel;
class SpeechBubble;
class Texts;
struct Payout;

// What shows over the park: money just earned, faces, cheers, taps, and how far work has come.
// It keeps what was said; where that is now is worked out only for who draws it.
class ParkMarks : public Graphic {
public:
    static constexpr double ShownFor = 1.2; // seconds
    float _riseDistance = 2;                // units of the park in that time
    float _textSize = 46;
    Color _moneyColor{1}, _moneyRim{0, 0, 0, 1}, _wordColor{1}, _wordRim{0, 0, 0, 1}, _shareColor{1},
        _shareRim{0, 0, 0, 1};

    void ShowPayout(const Payout& payout);
    void ShowMoney(double amount, Vec3 place);
    void ShowWord(std::string term, Vec3 place);
    void ShowFace(const std::string& icon, Object& over);
    void ShowTap(Vec2 finger); // in pixels

    void Draw(Sheet& sheet) const override;

    // How large marks are: 1 near the park, less from afar, so that they leave it in sight.
    float Scale() const;

private:
    struct Money {
        Vec3 place;
        double amount;
        float size = 1;                         // of the usual one
        double assistantShare = 0;              // on a line of its own; not in the amount
        std::vector<const char*> captions = {}; // terms, one below the other
    };
    struct Word {
        Vec3 place;
        std::string term;
    };
    struct Face {
        Ref<Object> owner; // it goes along with that
        std::string icon;
    };
    struct Mark {
        double began;
        std::variant<Money, Word, Face> what;
    };
    struct Box; // on the canvas
    struct Tap {
        double began;
        Vec2 finger;
    };
    struct Brush;
    void Add(std::variant<Money, Word, Face> what);
    void DrawProgress(const Brush& brush, const CharacterProgressBar& bar) const;
    void DrawIncomes(const Brush& brush) const; // that are on their way
    Box BoxOf(const Rect& widget) const;
    std::vector<Box> Signs() const; // over buildings and people
    std::vector<Box> Spoken() const;
    void DrawWishes(const Brush& brush) const;
    void DrawWish(const Brush& brush, const SpeechBubble& bubble, Vec2 tip) const;
    void DrawOrder(const Brush& brush, const SpeechBubble& bubble, Vec2 tip) const;
    const std::string& PictureOf(StationType station) const;
    void DrawMark(const Brush& brush, const Mark& mark, std::vector<Box>& taken) const;
    std::optional<Vec2> FreePlace(const Brush& brush, Vec3 from, float part, const Box& text,
                                  std::vector<Box>& taken) const;
    Vec2 WayOff(const Brush& brush, Vec3 from, const Box& text) const;
    static void DrawTap(const Brush& brush, Vec2 middle, float part);
    void DrawMoney(const Brush& brush, const Money& money, const std::string& amount, Vec2 at, float size,
                   Color fade) const;

    friend Container;
    struct Needs {
        const Clock& clock;
        Infos& infos;
        Texts& texts;
        const MUI& mUI;
        const RunningLevel& runningLevel;
    };
    Given<Needs> _needs;
    mutable std::map<StationType, std::string> _pictures; // of what guests have ordered so far
    std::vector<Mark> _marks;                             // the oldest first
    std::vector<Tap> _taps;
};
BOOST_DESCRIBE_STRUCT(ParkMarks, (Graphic),
                      (_riseDistance, _textSize, _moneyColor, _moneyRim, _wordColor, _wordRim, _shareColor, _shareRim))
