#pragma once
#include <string>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"
#include "ui/elements/ITipOwner.h"

class BaseUI;
class CoversPark;
class MPool;
class Rect;
class SpammedTip;
enum class TipDirection;

// Shows the tooltips of a window, above or below what they explain, whole, and clear of the counters. Whatever stands
// in it finds this with FindAbove<TipController>().
class TipController : public Component {
public:
    TemplateOf<SpammedTip> _tip;
    Ref<Rect> _parent; // fills the screen

    void ShowTip(const ITipOwner& owner, bool wrap, TipDirection direction) const;
    void ShowAt(Vec2 place, std::string words) const; // on the canvas, from its middle
    void OnClosed() const;

private:
    struct Box { // on the canvas, from its middle
        Vec2 low, high;
    };
    Box BoxOf(const Rect& widget) const;
    void Show(const Box& explained, ITipOwner::TipAlignment alignment, std::string words, TipDirection direction) const;
    Vec2 PlaceFor(Vec2 size, const Box& explained, ITipOwner::TipAlignment alignment, TipDirection direction) const;
    std::size_t Covered(Vec2 middle, Vec2 size) const;
    std::vector<CoversPark*> Counters() const; // and buttons, of the whole window
    std::vector<Box> CountersUnder(Vec2 middle, Vec2 size) const;

    friend Container;
    struct Needs {
        BaseUI& baseUI;
        MPool& mPool;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(TipController, (), (_tip, _parent))
