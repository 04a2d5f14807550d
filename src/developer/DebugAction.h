#pragma once
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/list.hpp>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/scene/Container.h"

// Something that a developer can do to the running park, with a value or without. A page of the developer menu makes
// itself known in its own .cpp:
//
//     static const DebugPage currencyPage("Currency", {
//         {"ResetMoney", [](Container& park) { park.Get<LevelStats>().Money.Set(0); }},
//         {"AddTicket", [](Container& park, int amount) { park.Get<GameStats>().AddTickets(amount, true); }, {1, 99}},
//     });
struct DebugAction {
    using Method = std::variant<void (*)(Container&), void (*)(Container&, float), void (*)(Container&, int),
                                void (*)(Container&, bool), void (*)(Container&, double)>;
    struct Range {
        double least = -1e300, most = 1e300;
    };
    std::string_view name;
    Method run;
    Range range = {}; // of a number

    bool TakesValue() const { return run.index() > 0; }
    bool TakesSwitch() const { return std::holds_alternative<void (*)(Container&, bool)>(run); }
    // False: the text is no such value, and nothing happened. Throws when the number is out of its range.
    bool Run(Container& park, const std::string& value) const;

private:
    template <class T>
    bool RunWith(void (*method)(Container&, T), Container& park, const std::string& text) const;
    static bool RunWith(void (*method)(Container&), Container& park, const std::string& text);
};

// All numbers of an enumeration that begins with 0.
template <class Enum>
constexpr DebugAction::Range RangeOf() {
    return {0, static_cast<double>(boost::mp11::mp_size<boost::describe::describe_enumerators<Enum>>::value - 1)};
}

class DebugPage {
public:
    DebugPage(const char* name, const std::vector<DebugAction>& actions);
    static const std::map<std::string, std::vector<DebugAction>>& All(); // by name; each in the order of their values

private:
    static std::map<std::string, std::vector<DebugAction>>& Known(); // complete before main
};
