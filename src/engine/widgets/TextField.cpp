#include "engine/widgets/TextField.h"

#include <algorithm>
#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ChangesMeaning.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/drawing/WidgetArt.h"
#include "engine/world/Application.h"

static const PictureKind<TextField> textFieldKind;

static bool BeginsLetter(char byte) { return (byte & 0xC0) != 0x80; } // in UTF-8

static void TakeLetterBack(std::string& text) {
    while (!BeginsLetter(text.back())) text.pop_back();
    text.pop_back();
}

static void KeepLetters(std::string& text, int most) {
    const auto rest = std::ranges::find_if(text, [&](char byte) { return BeginsLetter(byte) && most-- == 0; });
    text.erase(rest, text.end());
}

void TextField::Enable() {
    Listen(!_typingButton);
    if (_typingButton) {
        ChangesMeaning::Of(*_typingButton).now = [this] { return _isListening; };
        _taps.Add(_typingButton->Clicked.Subscribe([this] { Listen(!_isListening); }));
    }
    SetText(_text);
}

void TextField::Disable() {
    Listen(false);
    _taps.Clear();
}

void TextField::Listen(bool on) {
    _isListening = on;
    _typing.Clear();
    if (on) _typing.Add(_needs->application.Typed.Subscribe([this](const std::string& typed) { Type(typed); }));
    if (_typingView) _typingView->SetActive(on);
}

void TextField::Type(const std::string& typed) {
    if (typed == "\n") {
        if (_typingButton) Listen(false);
        return Confirmed.Raise();
    }
    std::string text = _text;
    if (typed != "\b")
        text += _needs->widgetArt.font.Known(typed);
    else if (!text.empty())
        TakeLetterBack(text);
    std::erase_if(text, [](unsigned char byte) { return byte < ' '; }); // what is pasted can have several lines
    KeepLetters(text, _mostLetters);
    if (text == _text) return;
    SetText(std::move(text));
    Changed.Raise(_text);
}

void TextField::SetText(std::string text) {
    _text = std::move(text);
    _label->SetText(_text);
    _hint->Owner().SetActive(_text.empty());
}
