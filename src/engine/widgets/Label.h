#pragma once
#include <optional>
#include <string>

#include "engine/content/Names.h"
#include "engine/reactive/Subscription.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/text/TextLayout.h"

class WidgetArt;

// Shows a text. On a panel with a tone, letters have the colours of that unless they have their own. What is too long
// shrinks to its room, to three quarters at most, and wraps then.
class Label final : public Graphic {
public:
    static inline const Color Ink{0.122f, 0.239f, 0.388f, 1}; // of letters on light ground

    Term _term;                  // names the text; empty where the code sets it
    float _size = 42;            // units
    std::optional<Color> _color; // of the letters
    std::optional<Color> _rim;   // round the letters; on a tone, the rim that belongs to it
    float _rimWidth = 5;         // at most 11 % of the size
    TextAlign _align = TextAlign::Centre;
    TextPlace _place = TextPlace::Middle;
    float _lineHeight = 1.2f; // times the size
    bool _wraps = false;      // at full size, before it shrinks: for whole sentences
    bool _fitsText = false;   // in a layout, its rect follows the text: the width, or the height when it wraps
    bool _isRich = true;      // understands tags; not for what players typed themselves

    void Construct();
    static constexpr auto Inject = &Label::Construct;

    void SetText(std::string text);
    void SetTerm(std::string term);                  // follows the language
    void ShowPart(float part) { _shownPart = part; } // of its letters, from the first on; the others keep their places
    float ShownPart() const { return _shownPart; }
    const std::string& Text() const { return _text; }
    std::string PlainText() const; // without tags

    Vec2 PreferredSize() const; // in one line, or wrapped to its width
    float PreferredWidth() const { return PreferredSize().x; }

    void Draw(Sheet& sheet) const override;

private:
    struct Laid {
        std::optional<TextFrame> frame; // none: the text has changed
        TextLayout layout;
    };
    const TextLayout& LaidIn(Vec2 room, Laid& kept) const;
    std::vector<TextSpan> Spans() const;

    friend Container;
    struct Needs {
        WidgetArt& widgetArt;
    };
    Given<Needs> _needs;
    std::string _text;
    float _shownPart = 1;
    Subscriptions _lifetime;
    mutable Laid _shown, _alone; // in its rect, and with all the room that it likes
};
BOOST_DESCRIBE_STRUCT(Label, (Graphic),
                      (_term, _size, _color, _rim, _rimWidth, _align, _place, _lineHeight, _wraps, _fitsText, _isRich))
