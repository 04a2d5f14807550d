#pragma once
#include <boost/describe.hpp>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "config/stations/StationType.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/text/TextLayout.h"
#include "park/marks/EarnedCoins.h"
#include "park/marks/MarkPlan.h"

class CharacterProgressBar;
class Clock;
class Infos;
class RunningLevel;
class SpeechBubble;
class Texts;
class WidgetArt;
struct Payout;

// What shows over the park: money just earned, faces, cheers, taps, and how far work has come.
// It keeps what was said; where that is now is worked out only for who draws it.
class ParkMarks : public Graphic, public HasMarks {
public:
    static constexpr double ShownFor = 1.2; // seconds
    float _moneyHeight = 2;                 // units of the park, above its place: where money shows
    float _paidHeight = 1.4f;               // the same, above the till or the head of who pays
    float _textSize = 46;
    Color _moneyColor{1}, _moneyRim{0, 0, 0, 1}, _wordColor{1}, _wordRim{0, 0, 0, 1}, _shareColor{1},
        _shareRim{0, 0, 0, 1};
    Color _doubledColor{1}, _doubledRim{0, 0, 0, 1}; // of money while the income is doubled
    Color _outline{1};                               // round the rims of all these
    Color _darkColor{0, 0, 0, 1};                    // of numbers on white, and round bars

    void ShowPayout(const Payout& payout);
    void ShowMoney(double amount, Vec3 place, bool isTips = false);
    void ShowCarried(double amount, Object& thing, bool isDoubled = false); // what it will bring, until it is there
    void ShowWord(const char* term, Vec3 place);
    void ShowFace(const std::string& icon, Object& over);
    void ShowTap(Vec2 finger); // in pixels
    void SendCoins();          // to the counter, of great payments

    void AddTo(MarkPlan& plan) override;
    void Draw(Sheet& sheet) const override;

private:
    struct Line {
        TextLayout text;
        Color color, rim, outline{0}; // from within
        float hops = 0;               // of its size: every other letter stands so much higher, the rest lower
    };
    struct Said {
        double began;
        Vec3 place;
        PlacedMark mark;
        double amount = 0;                   // 0: only words
        double assistantShare = 0;           // on a line of its own; not in the amount
        std::vector<const char*> terms = {}; // one below the other
        float size = 1;                      // of the usual one
        float fromAfar = 1;                  // a part of that, where much of the park is in sight
        bool isDoubled = false;              // golden: it is more than usual
        int coins = 0;                       // so many pop out of who paid, and fly to the counter
        Vec3 from{0};                        // where those do
        bool areSent = false;                // they are on their way
        double waits = 0;                    // seconds until it shows
        double lasts = ShownFor;             // seconds, with those
        std::vector<Line> lines = {};        // written once somebody can see them, as the next
        float coin = 0;                      // how large the one before them is, in units; 0: none
    };
    struct Carried {
        Ref<Object> thing;
        Said said;
    };
    struct Face {
        double began;
        Ref<Object> owner; // it goes along with that
        std::string icon;
    };
    struct Tap {
        double began;
        Vec2 finger;
    };
    struct Brush;
    float PartOf(double began, double shownFor = ShownFor) const; // of its time
    static Vec2 SizeOf(const Said& said);                         // units, once it is written
    static float CoinAside(const Said& said);                     // from the middle to the left
    static float TextAside(const Said& said);                     // from the middle to the right
    void Say(Said said);
    bool IsGreat(double amount, bool isLucky) const;
    bool HasRoomForCoins(Vec3 place) const;
    bool IsInSight(Vec3 place) const;
    float SizeOfLetters(const Said& said) const;
    void Write(Said& said) const;
    void Add(Said& said, Vec3 place, MarkPlan& plan) const;
    void DrawSaid(const Brush& brush, const Said& said, float part) const;
    static float RiseOf(const Said& said);
    static Vec2 MiddleOf(const Said& said, float part); // on the canvas
    void DrawCoin(const Brush& brush, Vec2 middle, float size, float opacity = 1) const;
    void DrawFace(const Brush& brush, const Face& face) const;
    void DrawProgress(const Brush& brush, const CharacterProgressBar& bar) const;
    void DrawWishes(const Brush& brush) const;
    void DrawWish(const Brush& brush, const SpeechBubble& bubble, Vec2 tip) const;
    void DrawOrder(const Brush& brush, const SpeechBubble& bubble, Vec2 tip) const;
    const std::string& PictureOf(StationType station) const;
    static void DrawTap(const Brush& brush, Vec2 middle, float part);

    friend Container;
    struct Needs {
        const Clock& clock;
        Infos& infos;
        Texts& texts;
        WidgetArt& widgetArt;
        const RunningLevel& runningLevel;
        const MarkPlan& markPlan;
        EarnedCoins& earnedCoins;
    };
    Given<Needs> _needs;
    mutable std::map<StationType, std::string> _pictures; // of what guests have ordered so far
    std::deque<Said> _said;                               // the oldest first
    double _usual = 0;                                    // what is paid at a time, of late
    double _greatest = 0, _greatestAt = 0;                // the last great payment, and its game time
    std::deque<Face> _faces;
    std::deque<Tap> _taps;
    std::vector<Carried> _carried;
};
BOOST_DESCRIBE_STRUCT(ParkMarks, (Graphic),
                      (_moneyHeight, _paidHeight, _textSize, _moneyColor, _moneyRim, _wordColor, _wordRim, _shareColor,
                       _shareRim, _doubledColor, _doubledRim, _outline, _darkColor))
