#pragma once
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/scene/Math.h"

class Image;
class Label;
class LootBoxData;
class Panel;
class Texts;

// How likely a thing is in the box of a level.
struct TravelBoxChance {
    std::string _loot; // the template that shows it elsewhere
    Object* _view = nullptr;
    Label* _label = nullptr;
};
BOOST_DESCRIBE_STRUCT(TravelBoxChance, (), (_loot, _view, _label))

// A level of the travel box, and what its box can hold.
class TravelBoxInfoLine : public PooledBehaviour {
public:
    Image* _picture = nullptr;
    Label* _levelLabel = nullptr;
    Panel* _background = nullptr;
    Object* _outline = nullptr;
    Color _defaultColor{1}, _newLevelColor{1};
    Color _defaultLabelColor{1}, _newLabelColor{1};
    std::vector<TravelBoxChance> _previews;

    void Populate(const LootBoxData& box, std::size_t visualLevel, bool newLevel, bool useOutline);

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(TravelBoxInfoLine, (PooledBehaviour),
                      (_picture, _levelLabel, _background, _outline, _defaultColor, _newLevelColor, _defaultLabelColor,
                       _newLabelColor, _previews))
