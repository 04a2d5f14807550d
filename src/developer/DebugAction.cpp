#include "developer/DebugAction.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <iterator>
#include <optional>
#include <stdexcept>

#include "saves/InvariantNumbers.h"

namespace {

template <class T>
std::optional<T> Parse(const std::string& text) {
    if constexpr (std::is_same_v<T, bool>) {
        if (text == "true" || text == "false") return text == "true";
        return {};
    } else if constexpr (std::is_same_v<T, int>) {
        int number = 0;
        const char* end = text.data() + text.size();
        const auto read = std::from_chars(text.data(), end, number);
        return read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt;
    } else {
        const std::optional<double> number = ParseInvariant(text);
        return number ? std::optional(static_cast<T>(*number)) : std::nullopt;
    }
}

} // namespace

template <class T>
bool DebugAction::RunWith(void (*method)(Container&, T), Container& park, const std::string& text) const {
    const std::optional<T> value = Parse<T>(text);
    if (!value) return false;
    if constexpr (!std::is_same_v<T, bool>)
        if (!(*value >= range.least && *value <= range.most)) // "NaN" is no such number either
            throw std::invalid_argument(fmt::format("{} takes {} to {}, not {}", name, range.least, range.most, text));
    method(park, *value);
    return true;
}
bool DebugAction::RunWith(void (*method)(Container&), Container& park, const std::string&) {
    method(park);
    return true;
}

bool DebugAction::Run(Container& park, const std::string& value) const {
    return std::visit([&](auto method) { return RunWith(method, park, value); }, run);
}

std::map<std::string, std::vector<DebugAction>>& DebugPage::Known() {
    static std::map<std::string, std::vector<DebugAction>> known;
    return known;
}
const std::map<std::string, std::vector<DebugAction>>& DebugPage::All() { return Known(); }

DebugPage::DebugPage(const char* name, const std::vector<DebugAction>& actions) {
    std::vector<DebugAction>& page = Known()[name];
    for (std::size_t kind = 0; kind < std::variant_size_v<DebugAction::Method>; ++kind)
        std::ranges::copy_if(actions, std::back_inserter(page),
                             [kind](const DebugAction& action) { return action.run.index() == kind; });
}
