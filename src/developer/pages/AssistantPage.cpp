/*
 * Offers two debug buttons that ask the park's AssistantTimer to start or to end the assistant
 * ahead of time.
 */
#include "assistant/visits/AssistantTimer.h"
#include "developer/DebugAction.h"

static const DebugPage assistantPage(
    "Assistant", {
                     {"SkipReload", [](Container& park) { park.Get<AssistantTimer>().StartAssistantEarly(); }},
                     {"EndActive", [](Container& park) { park.Get<AssistantTimer>().EndAssistantEarly(); }},
                 });
