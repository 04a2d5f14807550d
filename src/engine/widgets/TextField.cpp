#include "engine/widgets/TextField.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/world/Application.h"

static const PictureKind<TextField> textFieldKind;

static bool BeginsLetter(char byte) { return (byte & 0xC0) != 0x80; } // in UTF-8

void TextField::Enable() {
    _typing.Add(_needs->application.Typed.Subscribe([this](const std::string& typed) { Type(typed); }));
    SetText(_text);
}

void TextField::Type(const std::string& typed) {
    std::string text = _text;
    if (typed != "\b") {
        text += typed;
    } else if (!text.empty()) {
        while (!BeginsLetter(text.back())) text.pop_back();
        text.pop_back();
    }
    if (std::ranges::count_if(text, BeginsLetter) <= _most) SetText(std::move(text));
}

void TextField::SetText(std::string text) {
    _text = std::move(text);
    _label->SetText(_text);
    _hint->Owner().SetActive(_text.empty());
}
