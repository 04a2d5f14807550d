#pragma once
#include <functional>
#include <string>

#include "engine/content/Templates.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class BaseUI;
class ITipOwner;
class MPool;
class Rect;
class SpammedTip;
enum class TipDirection;

// Shows the tooltips of a window. Whatever stands in it finds this with FindAbove<TipController>().
class TipController : public Component {
public:
    TemplateOf<SpammedTip> _tip;
    Ref<Rect> _parent; // fills the screen

    void ShowTip(const ITipOwner& owner, bool wrap, TipDirection direction) const;
    void ShowAt(Vec2 place, std::string words) const; // on the canvas, from its middle; the tip rises from there
    void OnClosed() const;

private:
    void Show(std::function<Vec2(float width)> place, std::string words, TipDirection direction) const;

    friend Container;
    struct Needs {
        BaseUI& baseUI;
        MPool& mPool;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(TipController, (), (_tip, _parent))
