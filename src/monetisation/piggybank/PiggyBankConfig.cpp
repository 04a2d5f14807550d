#include "monetisation/piggybank/PiggyBankConfig.h"

#include <algorithm>
#include <functional>

std::string PiggyBankSerializableConfig::Fault() const {
    static constexpr double MostDays = 10000;
    using enum PiggyBankState;
    for (const PiggyBankState state : {Standard, Inactive, Premium})
        if (std::ranges::count(StateDayTimings, state, &PiggyStateTiming::State) != 1)
            return "each state needs its days, once";
    for (const PiggyStateTiming& timing : StateDayTimings)
        if (!(timing.DayAmount > 0 && timing.DayAmount < MostDays)) return "a state can't last that many days";
    if (StagesCapacity.size() < 3) return "needs three capacities";
    if (StagesCapacity.front() <= 0 || !std::ranges::is_sorted(StagesCapacity, std::ranges::less_equal()))
        return "capacities have to rise";
    if (CurrencyAmountPerAction <= 0) return "nothing would ever be in it";
    return "";
}

double PiggyBankSerializableConfig::DaysOf(PiggyBankState state) const {
    const auto timing = std::ranges::find(StateDayTimings, state, &PiggyStateTiming::State);
    return timing == StateDayTimings.end() ? 0 : timing->DayAmount;
}
