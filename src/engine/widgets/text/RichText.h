#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Math.h"
#include "engine/widgets/drawing/Icon.h"

class WidgetArt;

// A piece of text that looks alike.
struct TextSpan {
    struct Look {
        float size = 1;             // times that of the label
        std::optional<Color> color; // none: that of the label
        bool isStruck = false;
        float lineHeight = 1; // times the usual one
        float indent = 0;     // of the whole line, as a part of the label's width
    };
    std::string text;
    Look look;
    IconName icon = {};    // in place of a text
    bool endsLine = false; // and has no text
};

// Understands <size=50> (units), <size=120%>, <color=#F0394A>, <color=black>, <s>, <br>, <sprite=5>, <style="Name">,
// <line-height=65%> and <indent=5%>, each up to its closing tag. Anything else is text.
std::vector<TextSpan> ReadRichText(const std::string& text, const WidgetArt& art, float labelSize);
