#pragma once
#include <string>
#include <vector>

#include "engine/frame/CancelToken.h"
#include "engine/scene/Math.h"

class Object;

// One thing on the screen that a player can read or touch.
struct Sight {
    enum class Kind { Text, Button, Thing }; // a thing stands in the park and can be tapped
    Kind kind;
    const Object* object;
    Vec2 place;       // where a finger would go; pixels from the lower left corner of the screen
    std::string text; // what it says
    bool isUsable = true;
};

// A layer of the picture: the interface, the park.
class SightLayer {
public:
    virtual ~SightLayer() = default;
    virtual std::vector<Sight> Look() const = 0;           // what is on the screen, front first
    virtual const Object* TouchedAt(Vec2 place) const = 0; // nothing where a finger goes through to the layer behind
};

// What a player sees, and what a finger reaches. The interface and the park add their layers.
class Sights {
public:
    // The smaller its depth, the nearer it is to the player: 0 for the interface, 100 for the park.
    void Add(const CancelToken& life, int depth, const SightLayer& layer);

    struct Named : Sight {
        std::string name; // of its object; "Buy#2" for the second of that name
    };
    std::vector<Named> Look() const; // front first

    // Where a finger touches what has this name. Throws when it isn't there, or when something else is in the way.
    Vec2 PlaceOf(const std::string& name) const;

private:
    const Object* TouchedAt(Vec2 place) const;

    struct Entry {
        CancelToken life;
        int depth;
        const SightLayer* layer;
    };
    std::vector<Entry> _layers; // the nearest first
};
