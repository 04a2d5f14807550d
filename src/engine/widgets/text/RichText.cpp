#include "engine/widgets/text/RichText.h"

#include <charconv>
#include <map>

#include "engine/widgets/drawing/WidgetArt.h"

namespace {

std::optional<float> Number(std::string_view text) {
    float number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc()) return {};
    const std::string_view rest(end, text.data() + text.size());
    return rest == "%" ? number / 100 : rest.empty() ? std::optional(number) : std::nullopt;
}

std::optional<Color> ColorOf(std::string_view text) {
    static const std::map<std::string_view, Color> named{
        {"black", {0, 0, 0, 1}},
        {"white", {1, 1, 1, 1}},
        {"red", {1, 0, 0, 1}},
        {"blue", {0, 0, 1, 1}},
        {"green", {0, 0.5f, 0, 1}},
        {"yellow", {1, 0.92f, 0.02f, 1}},
        {"grey", Color(0.5f, 0.5f, 0.5f, 1)},
        {"orange", {1, 0.5f, 0, 1}},
    };
    if (const auto found = named.find(text); found != named.end()) return found->second;
    if (text.size() != 7 && text.size() != 9) return {};
    Color color(1);
    for (int i = 0; i < static_cast<int>(text.size()) / 2; ++i) {
        int part = 0;
        const char* digits = text.data() + 1 + i * 2;
        if (text[0] != '#' || std::from_chars(digits, digits + 2, part, 16).ptr != digits + 2) return {};
        color[i] = static_cast<float>(part) / 255;
    }
    return color;
}

class Reader {
public:
    Reader(const WidgetArt& art, float labelSize) : _art(art), _labelSize(labelSize) {}

    void ReadAll(std::string_view text) {
        while (!text.empty()) {
            const auto close = text[0] == '<' ? text.find('>') : text.npos;
            if (close != text.npos && Tag(text.substr(1, close - 1))) {
                text.remove_prefix(close + 1);
            } else if (text[0] == '\n') {
                EndLine();
                text.remove_prefix(1);
            } else {
                const auto next = text.find_first_of("<\n", 1);
                Add(text.substr(0, next));
                text.remove_prefix(std::min(next, text.size()));
            }
        }
    }
    std::vector<TextSpan> spans;

private:
    struct Open {
        std::string name;
        TextSpan::Look look;
    };
    const TextSpan::Look& Look() const { return _open.back().look; }
    void EndLine() { spans.push_back({{}, Look(), {}, true}); }
    void Add(std::string_view text) { spans.push_back({std::string(text), Look()}); }

    bool Tag(std::string_view tag) {
        if (tag.starts_with('/')) return Close(tag.substr(1));
        const auto equals = tag.find('=');
        const std::string name(tag.substr(0, equals));
        std::string_view value = equals == tag.npos ? std::string_view() : tag.substr(equals + 1);
        if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
        const auto number = Number(value);
        TextSpan::Look look = Look();
        if (name == "br") {
            EndLine();
            return true;
        }
        if (name == "sprite" && number && *number >= 0) {
            spans.push_back({{}, Look(), _art.Sprite(static_cast<std::size_t>(*number))});
            return true;
        }
        if (name == "style") {
            _open.push_back({name, look});
            ReadAll(_art.Style(std::string(value)));
            return true;
        }
        if (name == "size" && number) {
            look.size = value.ends_with('%') ? look.size * *number : *number / _labelSize;
        } else if (const auto color = ColorOf(value); name == "color" && color) {
            look.color = color;
        } else if (name == "s") {
            look.isStruck = true;
        } else if (name == "line-height" && number) {
            look.lineHeight = *number;
        } else if (name == "indent" && number) {
            look.indent = *number;
        } else {
            return false;
        }
        _open.push_back({name, look});
        return true;
    }

    bool Close(std::string_view name) {
        for (std::size_t i = _open.size(); --i > 0;)
            if (_open[i].name == name) {
                _open.resize(i);
                return true;
            }
        return false;
    }

    const WidgetArt& _art;
    const float _labelSize;
    std::vector<Open> _open{{}}; // the first is the label's own look
};

} // namespace

std::vector<TextSpan> ReadRichText(const std::string& text, const WidgetArt& art, float labelSize) {
    Reader reader(art, labelSize);
    reader.ReadAll(text);
    return std::move(reader.spans);
}
