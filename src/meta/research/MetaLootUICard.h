#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Sequence.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "meta/cards/MetaInventory.h"

class CanvasGroup;
class Image;
class Label;
class MetaCardUI;
class Panel;
class Rect;
class SparkleBurst;
class Texts;
class Tweens;

// Shows an idea that was just found: how it shoots up out of the Think Tank, and what it is good for.
class MetaLootUICard : public Component {
public:
    Ref<Panel> _ground; // of the whole screen: in the colour of its kind before the card can be seen
    Ref<MetaCardUI> _metaCardUI;
    Ref<Rect> _source; // it comes from there
    Ref<Object> _rays;
    Ref<Label> _cardName;
    Ref<Object> _newLabel;
    Ref<Object> _uses; // what it is good for
    Ref<CanvasGroup> _twinkles;
    Ref<Object> _copies; // on the way to the next star
    Ref<Label> _labelTMP, _copiesText;
    Ref<Panel> _barFilling;
    Ref<Object> _canUpgrade;      // the copies are enough for a star
    Ref<SparkleBurst> _particles; // as it has landed
    Ref<SparkleBurst> _splash;    // out of the tank
    Ref<Object> _flare;           // of its bulb
    Ref<Rect> _copy;              // the one just found, where the player has the idea: it slides under that

    // A known one tells everything at once; a new one leaves its description for the next tap.
    Tween Show(const MetaInventory::Card& card);
    Tween ShowCardDescription();
    static bool IsNew(const MetaCard& card) { return card.Duplicates() == 0 && card.Stars() == 0; }

private:
    void Clear();
    bool IsFirst() const; // copies mean nothing yet to who has no other
    Tween ComeOut(Rect& card, double seconds) const;
    Tween SlideUnder() const;
    void ShowCopies(const MetaCard& card, int copies) const;

    friend Container;
    struct Needs {
        const MetaConfig& metaConfig;
        const MetaInventory& metaInventory;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    MetaInventory::Card _card;
    Tween _showing;
    std::optional<Vec2> _home; // of the card
    Vec2 _copyHome{0};
    Vec3 _size{1};
};
BOOST_DESCRIBE_STRUCT(MetaLootUICard, (),
                      (_ground, _metaCardUI, _source, _rays, _cardName, _newLabel, _uses, _twinkles, _copies, _labelTMP,
                       _copiesText, _barFilling, _canUpgrade, _particles, _splash, _flare, _copy))
