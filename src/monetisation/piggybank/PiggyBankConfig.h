#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

enum class PiggyBankState { None = 0, Standard = 1, Inactive = 2, Premium = 3 };
BOOST_DESCRIBE_ENUM(PiggyBankState, None, Standard, Inactive, Premium)

struct PiggyStateTiming {
    PiggyBankState State = PiggyBankState::None;
    double DayAmount = 0;
};
BOOST_DESCRIBE_STRUCT(PiggyStateTiming, (), (State, DayAmount))

// The remote value "piggy_bank_config".
struct PiggyBankSerializableConfig {
    std::vector<PiggyStateTiming> StateDayTimings; // one for each state but None
    int StartLevel = 0;                            // the park from which on there is a piggy bank; 1 is the first
    std::vector<int> StagesCapacity; // gems: the least that can be bought, and what each of the two can hold
    int CurrencyAmountPerAction = 0; // gems for a level upgrade
    std::string Fault() const;       // why no piggy bank can run by it; empty: one can
    double DaysOf(PiggyBankState state) const;
};
BOOST_DESCRIBE_STRUCT(PiggyBankSerializableConfig, (),
                      (StateDayTimings, StartLevel, StagesCapacity, CurrencyAmountPerAction))
