#pragma once
#include <cmath>
#include <string>
#include <string_view>

#include "core/texts/RichText.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"

// Shows a text letter by letter, as somebody says it.
struct RichTextLetterAnimator {
    // The first letters, with all tags around them closed again. Tags stand in pairs, none within another.
    static std::string TextFromIndex(std::string_view input, std::size_t index) {
        std::size_t end = 0, letters = 0;
        bool isOpen = false, isEndOpen = false; // between two tags of a pair
        for (std::size_t i = 0; i < input.size(); ++i) {
            if (input[i] == '<') {
                isOpen = !input.substr(i).starts_with("</");
                i = std::min(input.find('>', i), input.size());
                continue;
            }
            const bool beginsLetter = (input[i] & 0xC0) != 0x80; // in UTF-8
            if (beginsLetter && letters++ == index) break;
            end = i + 1;
            isEndOpen = isOpen;
        }
        std::string text(input.substr(0, end));
        if (!isEndOpen) return text;
        const std::size_t closing = std::min(input.find("</", end), input.size());
        return text.append(input.substr(closing, input.find('>', closing) + 1 - closing));
    }
    static std::string GetFromT(std::string_view input, float t) {
        return TextFromIndex(
            input, static_cast<std::size_t>(std::nearbyint(t * static_cast<float>(GetWordLengthNoRichTags(input)))));
    }

    // Half a second a letter. The label has the whole text from the beginning: no word jumps to the next line.
    static Tween Animate(Tweens& tweens, Label& label) {
        const double seconds = static_cast<double>(GetWordLengthNoRichTags(label.Text())) * 0.5;
        return tweens.Value(0, 1, seconds, [&label](float part) { label.ShowPart(part); }).With(Ease::Linear).On(label);
    }
};
