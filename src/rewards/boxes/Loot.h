#pragma once
#include <functional>
#include <string>

#include "engine/scene/Math.h"

class Container;
class ILootUI;
class Object;

// One thing that came out of a box. It is the player's already.
struct SpecificLootData {
    std::function<ILootUI&(Object& parent)> LootUI = {}; // makes what shows it
    std::function<void()> TakeBack = {};                 // the box is given again
    std::string AnalyticsName = {};
    Color GlowColor{1};
    Color Mood{0};     // of all that is behind it
    int Splendour = 0; // how much is made of it, from 0 to 4
};

// One of the things that a box can hold.
class Loot {
public:
    virtual ~Loot() = default;
    virtual SpecificLootData GetData(Container& scene) const = 0; // gives one to the player
    virtual std::string Preview() const = 0; // the template that shows it among a box's chances; empty: none
};
