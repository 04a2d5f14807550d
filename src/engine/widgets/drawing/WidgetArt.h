#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/reactive/Signal.h"
#include "engine/widgets/drawing/FieldAtlas.h"
#include "engine/widgets/drawing/Icon.h"
#include "engine/widgets/drawing/Tone.h"
#include "engine/widgets/text/Font.h"

class Templates;

// What tags in texts mean.
struct TextStyles {
    std::vector<IconName> sprites;             // <sprite=0> and so on
    std::map<std::string, std::string> styles; // <style="Name">: the tags that it stands for
};
BOOST_DESCRIBE_STRUCT(TextStyles, (), (sprites, styles))

// What all widgets are drawn with: letters, colours and icons. One a process.
class WidgetArt {
public:
    explicit WidgetArt(Templates& templates);

    Font font;
    FieldAtlas atlas;

    const ToneColors& Of(Tone tone) const { return _tones.at(tone); }
    const Icon& Of(const IconName& icon);
    const IconShape& ShapeOf(const std::string& name) const;

    const IconName& Sprite(std::size_t number) const;
    std::string Style(const std::string& name) const;

    // Where a label finds its text; without it, a term is shown itself.
    std::function<std::string(const std::string& term)> words = [](const std::string& term) { return term; };
    Signal<> WordsChanged;         // the player chose another language
    char decimalMark = '.';        // in the numbers of that language
    std::string percentSign = "%"; // after them, with the space that it may need

private:
    Templates& _templates;
    std::map<Tone, ToneColors> _tones;
    std::map<std::string, IconShape> _shapes;
    std::map<std::string, Icon> _icons;
    TextStyles _text;
};
