/*
 * Offers one debug button that has CloudMainPart clear the iOS cloud.
 */
#include "developer/DebugAction.h"
#include "settings/cloud/CloudMainPart.h"

static const DebugPage cloudPage("Cloud", {{"ClearIosCloud",
                                            [](Container& park) { park.Get<CloudMainPart>().ClearIosCloud(); }}});
