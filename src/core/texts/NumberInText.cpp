#include "core/texts/NumberInText.h"

#include <algorithm>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"

void CheckNumberInText(const ContentCheck& check, const std::string& setting, std::string_view term, int number) {
    Texts texts(check.templates);
    for (const auto& [code, name] : texts.Languages()) {
        texts.SetLanguage(code);
        const std::string text = texts.Get(term);
        const auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
        const auto from = std::ranges::find_if(text, isDigit);
        if (std::string(from, std::find_if_not(from, text.end(), isDigit)) != std::to_string(number))
            throw ContentError("/" + setting, "'" + std::string(term) + "' still says in '" + code + "': " + text);
    }
}
