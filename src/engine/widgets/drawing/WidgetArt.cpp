#include "engine/widgets/drawing/WidgetArt.h"

#include <stdexcept>

#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"

static const DocumentKind tonesKind("interface/tones", &ReadAs<std::map<Tone, ToneColors>>);
static const DocumentKind shapesKind("interface/shapes", &ReadAs<std::map<std::string, IconShape>>);
static const DocumentKind textKind("interface/text", &ReadAs<TextStyles>);
static const DocumentKind iconKind("icons", &ReadAs<Icon>);

void Read(const json::value& value, IconName& out, Reading& reading, const Place& at) {
    Read(value, out.name, reading, at);
    if (!out.name.empty() && !reading.templates->Exists("icons/" + out.name))
        throw ContentError(at, "no icon '" + out.name + "' in assets/icons/");
}

void Read(const json::value& value, PictureName& out, Reading& reading, const Place& at) {
    Read(value, out.name, reading, at);
    if (!out.name.empty() && !reading.templates->Exists(out.name))
        throw ContentError(at, "nothing is called '" + out.name + "'");
}

void IconPart::CheckSettings(const ContentCheck& check) const {
    std::map<std::string, IconShape> shapes;
    check.templates.ReadInto(shapes, "interface/shapes");
    if (!shape.empty() && !shapes.contains(shape)) throw ContentError("/shape", "no shape '" + shape + "'");
}

WidgetArt::WidgetArt(Templates& templates) : font(templates.Folder() / GameFont), _templates(templates) {
    templates.ReadInto(_tones, "interface/tones");
    templates.ReadInto(_shapes, "interface/shapes");
    templates.ReadInto(_text, "interface/text");
}

const Icon& WidgetArt::Of(const IconName& icon) {
    const auto [it, isNew] = _icons.try_emplace(icon.name);
    if (isNew) _templates.ReadInto(it->second, "icons/" + icon.name);
    return it->second;
}

const IconShape& WidgetArt::ShapeOf(const std::string& name) const {
    const auto found = _shapes.find(name);
    if (found == _shapes.end()) throw std::runtime_error("no shape '" + name + "' for an icon");
    return found->second;
}

const IconName& WidgetArt::Sprite(std::size_t number) const {
    static const IconName none;
    return number < _text.sprites.size() ? _text.sprites[number] : none;
}

std::string WidgetArt::Style(const std::string& name) const {
    const auto found = _text.styles.find(name);
    return found == _text.styles.end() ? std::string() : found->second;
}
