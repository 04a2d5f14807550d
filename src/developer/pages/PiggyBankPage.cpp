/*
 * Offers three debug buttons that force the piggy bank's state by number: 0 for standard, 1 for
 * inactive, 2 for premium. The numbers must stay in step with what ForceState expects.
 */
#include "developer/DebugAction.h"
#include "monetisation/piggybank/MPiggyBank.h"

static const DebugPage piggyBankPage("PiggyBank",
                                     {
                                         {"SetStandard", [](Container& park) { park.Get<MPiggyBank>().ForceState(0); }},
                                         {"SetInactive", [](Container& park) { park.Get<MPiggyBank>().ForceState(1); }},
                                         {"SetPremium", [](Container& park) { park.Get<MPiggyBank>().ForceState(2); }},
                                     });
