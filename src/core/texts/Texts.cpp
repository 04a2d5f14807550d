#include "core/texts/Texts.h"

#include <spdlog/spdlog.h>

#include <charconv>

#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"
#include "engine/widgets/text/Font.h"

using Terms = std::map<std::string, std::string>;

// Each says the same.
static void CheckLanguages(ContentCheck& check, const std::string&) {
    std::map<std::string, Terms> texts;
    for (const std::string& file : check.templates.NamesIn("texts")) {
        Terms here;
        check.templates.ReadInto(here, file);
        const auto code = std::string("texts/").size();
        texts[file.substr(code, file.find('/', code) - code)].merge(here);
    }
    Font font(check.templates.Folder() / GameFont);
    for (const auto& [code, terms] : texts)
        for (auto [term, text] : terms)
            if (std::erase(text, '\n'); font.Known(text) != text)
                check.Add("the font has no letters for '" + term + "' in '" + code + "': " + text);
    for (const auto& [code, terms] : texts)
        for (const auto& [other, theirs] : texts)
            for (const auto& [term, text] : terms)
                if (!theirs.contains(term))
                    check.Add("the texts in '" + other + "' lack '" + term + "', which '" + code + "' has");
}
static const DocumentKind languagesKind("texts/en/Language", &CheckLanguages);
static const DocumentKind textsKind("texts", &ReadAs<Terms>);

const std::map<std::string, std::string>& Texts::Languages() {
    if (!_languages.empty()) return _languages;
    for (const auto& folder : std::filesystem::directory_iterator(_templates.Folder() / "texts")) {
        const std::string code = folder.path().filename().string();
        std::map<std::string, std::string> terms;
        _templates.ReadInto(terms, "texts/" + code + "/Language");
        _languages[code] = terms["LanguageName"];
    }
    return _languages;
}

const Texts::Table& Texts::Terms() {
    if (_terms.empty()) _terms = Read(_language.Get());
    return _terms;
}

Texts::Table Texts::Read(const std::string& code) const {
    Table all;
    for (const std::string& file : _templates.NamesIn("texts/" + code)) {
        std::map<std::string, std::string> terms;
        _templates.ReadInto(terms, file);
        for (auto& [term, text] : terms)
            if (!all.emplace(term, std::move(text)).second)
                throw FatalError(_templates.FileOf(file).string() + ": another file has '" + term + "' too");
    }
    return all;
}

void Texts::SetLanguage(const std::string& code) {
    if (code == _language.Get()) return;
    if (!Languages().contains(code)) {
        spdlog::warn("The game doesn't speak '{}' and stays with '{}'", code, _language.Get());
        return;
    }
    _terms = Read(code);
    _missing.clear();
    _language.Set(code);
}

const std::string& Texts::Find(std::string_view term) {
    const Table& terms = Terms();
    if (const auto it = terms.find(term); it != terms.end()) return it->second;
    const auto [missing, isNew] = _missing.emplace(term);
    if (isNew) spdlog::error("There is no text for '{}' in '{}': it is shown as it is", term, _language.Get());
    return *missing;
}

std::string Texts::Fill(std::string_view text, std::initializer_list<std::string> values) {
    std::string filled;
    for (std::size_t i = 0; i < text.size(); ++i) {
        std::size_t place = 0;
        const char* const end = text.data() + text.size();
        const auto number = text[i] == '{' ? std::from_chars(&text[i] + 1, end, place) : std::from_chars_result{};
        if (number.ptr && number.ec == std::errc() && number.ptr != end && *number.ptr == '}' &&
            place < values.size()) {
            filled += values.begin()[place];
            i = static_cast<std::size_t>(number.ptr - text.data());
        } else {
            filled += text[i];
        }
    }
    return filled;
}
