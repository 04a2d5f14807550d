#pragma once
#include <map>

#include "engine/scene/Component.h"
#include "engine/widgets/drawing/Tone.h"
#include "outfits/items/OutfitsConfig.h"

class Label;
class Panel;

// How good a candidate is, in a word and a colour.
class AssistantBadge : public Component {
public:
    struct Look {
        Gradient ground;
        Color rim{0}; // of the letters
    };
    std::map<AssistantBadgeType, Look> _looks;
    Ref<Panel> _back;
    Ref<Label> _text;

    void Show(AssistantBadgeType type) const;
    const Gradient& Ground(AssistantBadgeType type) const { return _looks.at(type).ground; }
};
BOOST_DESCRIBE_STRUCT(AssistantBadge::Look, (), (ground, rim))
BOOST_DESCRIBE_STRUCT(AssistantBadge, (), (_looks, _back, _text))
