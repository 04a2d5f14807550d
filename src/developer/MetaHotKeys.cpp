/*
 * Lets single keys run debug actions, but only while the scene "Meta" exists and its MUI is
 * active, so the keys are dead elsewhere.
 */
#include "developer/MetaHotKeys.h"

#include "core/Process.h"
#include "developer/AdvancedDebugSystem.h"
#include "developer/Screenshoter.h"
#include "ui/base/MUI.h"

void MetaHotKeys::Type(const std::string& typed) const {
    Scene* const street = _process.scenes.Find("Meta");
    if (!street || !street->container.Get<MUI>().Owner().IsActive()) return; // the player is in the park
    if (Screenshoter::IsSomebodyWriting(_process)) return;
    // Both cases are compared, so Shift and Caps Lock make no difference.
    if (typed == "c" || typed == "C") _actions.Do("AddIdea", "");
    if (typed == "i" || typed == "I") _actions.Do("DoubleInvestCoins", "");
    if (typed == "b" || typed == "B") _actions.Do("AddBook", "1");
}
