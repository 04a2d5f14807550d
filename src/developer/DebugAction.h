#pragma once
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
//         {"AddTicket", [](Container& park, int amount) { park.Get<GameStats>().AddTickets(amount, true); }},
//     });
struct DebugAction {
    using Method = std::variant<void (*)(Container&), void (*)(Container&, float), void (*)(Container&, int),
                                void (*)(Container&, bool), void (*)(Container&, double)>;
    std::string_view name;
    Method run;

    bool TakesValue() const { return run.index() > 0; }
    bool TakesSwitch() const { return std::holds_alternative<void (*)(Container&, bool)>(run); }
    bool Run(Container& park, const std::string& value) const; // false: the text is no such value, and nothing happened
};

class DebugPage {
public:
    DebugPage(const char* name, const std::vector<DebugAction>& actions);
    static const std::map<std::string, std::vector<DebugAction>>& All(); // by name; each in the order of their values

private:
    static std::map<std::string, std::vector<DebugAction>>& Known(); // complete before main
};
