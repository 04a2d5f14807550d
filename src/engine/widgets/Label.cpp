#include "engine/widgets/Label.h"

#include <algorithm>
#include <span>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"
#include "engine/widgets/drawing/WidgetArt.h"

static const PictureKind<Label> labelKind;

void Label::Construct() {
    _lifetime.Add(_needs->widgetArt.WordsChanged.Subscribe([this] { SetTerm(_term); }));
    SetTerm(_term);
}

void Label::SetText(std::string text) {
    _term.clear();
    if (text == _text) return;
    _text = std::move(text);
    _shown.frame.reset();
    _alone.frame.reset();
    if (_fitsText) LayoutGroup::Changed(Owner());
}

void Label::SetTerm(std::string term) {
    if (term.empty()) return;
    if (_needs) SetText(_needs->widgetArt.words(term));
    _term = std::move(term);
}

std::vector<TextSpan> Label::Spans() const {
    if (_isRich) return ReadRichText(_text, _needs->widgetArt, _size);
    return {{_text, {}}};
}

std::string Label::PlainText() const {
    if (!_needs) return _text;
    std::string plain;
    for (const TextSpan& span : Spans()) plain += span.endsLine ? "\n" : span.text;
    return plain;
}

const TextLayout& Label::LaidIn(Vec2 room, Laid& kept) const {
    const TextFrame frame{room, _size, _lineHeight, _align, _place, _wraps};
    if (kept.frame != frame) kept = {frame, LayOut(Spans(), frame, _needs->widgetArt)};
    return kept.layout;
}

Vec2 Label::PreferredSize() const {
    if (!_needs) return Vec2(0);
    const float width = _wraps ? Owner().Find<Rect>()->Size().x : 0;
    return LaidIn({width, 0}, _alone).size;
}

void Label::Draw(Sheet& sheet) const {
    const Rect& rect = *Owner().Find<Rect>();
    const TextLayout& laid = LaidIn(rect.Size(), _shown);
    const Vec2 middle = rect.Middle();
    const ToneColors* tone = _color ? nullptr : sheet.Tone();
    const Color color = _color.value_or(tone ? tone->letters : Ink);
    const std::optional<Color> rim = _rim || !tone ? _rim : tone->rim;
    const auto weight = [](float size) { return size * 0.012f; }; // small letters read better a little fatter
    const auto count = static_cast<std::size_t>(static_cast<float>(laid.letters.size()) * _shownPart);
    const auto letters = std::span(laid.letters).first(count);
    if (rim) // of all letters first, so that none covers its neighbour
        for (const TextLayout::Letter& letter : letters) {
            const float width = std::min(_rimWidth, letter.size * 0.11f);
            sheet.Letter(letter.glyph, middle + letter.place - Vec2(0, width * 0.45f), letter.size, *rim * _tint,
                         width + weight(letter.size));
        }
    for (const TextLayout::Letter& letter : letters)
        sheet.Letter(letter.glyph, middle + letter.place, letter.size, letter.color.value_or(color) * _tint,
                     weight(letter.size));
    if (count < laid.letters.size()) return; // signs among them come last
    for (const TextLayout::Picture& picture : laid.pictures)
        sheet.Icon(picture.icon, middle + picture.middle, Vec2(picture.size), Color(1, 1, 1, _tint.a));
    for (const TextLayout::Strike& strike : laid.strikes)
        sheet.Box(middle + strike.from + Vec2(strike.width * 0.5f, 0), {strike.width, strike.size * 0.1f},
                  strike.color.value_or(color) * _tint, {Vec2(strike.size * 0.05f)});
}
