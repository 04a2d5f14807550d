#pragma once
#include <boost/describe.hpp>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Clock;
class MarkPlan;
class MCamera;
class MUI;
class Rect;

// Hangs over something in the park. Its owner says what it needs, and MarkPlan finds room for it.
struct PlacedMark {
    enum class Rank { Building, Tips, Sum, Word }; // what matters more chooses first
    enum class Side { Below = -1, Middle, Above };
    enum class WithoutRoom { CoversMarks, Hides }; // among marks; among buttons all hide
    Rank rank;
    Side side; // of its place in the park
    WithoutRoom withoutRoom;
    bool isBrief = false;   // it is read at once: as long as it can it stays where it began
    float reach = 330;      // units that it hangs aside at most
    Rect* widget = nullptr; // is moved and faded; without one the owner draws it
    Vec3 of{0};             // its place in the park
    Vec2 size{0};           // units of the canvas

    // What MarkPlan found:
    Vec2 middle{0};    // on the canvas
    float opacity = 0; // 0: it is hidden
    bool IsAside() const { return room && *room != Vec2(0); }

    std::optional<Vec2> room = {}; // from where it would hang if it were alone; none: hidden
    Vec2 aside{0};                 // as far as it has come on its way there
    double placedAt = -1;          // unscaled time, as the next
    double hiddenUntil = 0;        // without room it doesn't look for some at once again, or it would flicker
};

class HasMarks {
public:
    using ListedAs = HasMarks;
    virtual void AddTo(MarkPlan& plan) = 0; // for each picture, all that belong into it, and what it draws itself

protected:
    ~HasMarks() = default;
};

// Finds room for all marks over the park, so that none covers another, a button or what somebody says.
class MarkPlan : public Component {
public:
    void PlaceAll(); // once for each picture
    void Add(PlacedMark& mark);
    void KeepFree(Vec2 corner, Vec2 opposite); // of something drawn on the canvas that has its own place

    Vec2 OnCanvas(Vec3 inPark) const;
    float Scale(float least = 0.5f) const; // of marks: 1 near the park, less from afar, so that they leave it in sight
    float SeenPart(Vec2 low, Vec2 high) const;  // of what lies there: less the deeper it is below a button
    bool CoversName(Vec2 low, Vec2 high) const; // the park's, if something lay there

private:
    struct Box {
        Vec2 low, high;
        bool Meets(const Box& other) const;
    };
    void AddWhatStays();
    void Place(PlacedMark& mark, double before);
    void FindRoom(PlacedMark& mark, Vec2 low);
    std::optional<Vec2> RoomFor(const PlacedMark& mark, Vec2 low, std::size_t taken, float farthest) const;

    friend Container;
    struct Needs {
        const Clock& clock;
        const MUI& mUI;
        const MCamera& mCamera;
    };
    Given<Needs> _needs;
    std::vector<PlacedMark*> _marks; // what matters most first
    std::vector<Box> _taken;         // first by buttons and the like, then by all else that stays, then by marks
    std::size_t _covering = 0, _named = 0, _staying = 0; // so many end there; names stand between the first two
    double _pictureTime = 0;                             // unscaled, of the last one
};
BOOST_DESCRIBE_STRUCT(MarkPlan, (), ())
