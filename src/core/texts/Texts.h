#pragma once
#include <spdlog/fmt/fmt.h>

#include <initializer_list>
#include <map>
#include <set>
#include <string>
#include <string_view>

#include "engine/reactive/Reactive.h"

class Templates;

// Localisation (localization), translations: every text that a player reads, by its term, in the language of the
// moment: assets/texts/en/ and its neighbours, a file for each feature.
class Texts {
public:
    explicit Texts(Templates& templates) : _templates(templates) {}

    // "{0}" in the text is the first value, "{1}" the second. There are no plural forms: texts are worded so that every
    // number fits. A term without a text is shown itself, and logged.
    std::string Get(std::string_view term) { return Find(term); }
    template <class... Values>
    std::string Get(std::string_view term, const Values&... values) {
        return Fill(Find(term), {fmt::format("{}", values)...});
    }
    bool Has(std::string_view term) { return Terms().contains(term); }
    const std::map<std::string, std::string, std::less<>>& Terms();

    const Reactive<std::string>& Language() const { return _language; }    // "en"; reports once the texts are there
    std::string LanguageName() { return Languages().at(_language.Get()); } // "English"
    void SetLanguage(const std::string& code);             // one that the game doesn't speak changes nothing
    const std::map<std::string, std::string>& Languages(); // code and name

private:
    using Table = std::map<std::string, std::string, std::less<>>;
    Table Read(const std::string& code) const;
    const std::string& Find(std::string_view term);
    static std::string Fill(std::string_view text, std::initializer_list<std::string> values);

    Templates& _templates;
    std::map<std::string, std::string> _languages;
    Table _terms;
    std::set<std::string, std::less<>> _missing;
    Reactive<std::string> _language{"en"};
};
