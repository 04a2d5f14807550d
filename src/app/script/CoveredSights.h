#pragma once
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/Math.h"
#include "engine/widgets/drawing/Sheet.h"

class Interface;
class Object;
class Screen;

// Finds texts and buttons that players can't make out, as something else is drawn over them.
class CoveredSights {
public:
    CoveredSights(const Interface& interface, WidgetArt& art, const Screen& screen)
        : _interface(interface), _screen(screen), _sheet(art) {}

    // What has been covered for longer than a moment, and by what; each once. Asked once a second.
    std::vector<std::string> Look();

private:
    using Pair = std::pair<const Object*, const Object*>; // what is covered, and what lies over it
    std::vector<Pair> FindNow();

    const Interface& _interface;
    const Screen& _screen;
    Sheet _sheet;
    std::map<Pair, int> _coveredSeconds;
    std::set<std::string> _named;
};
