/*
 * Holds four small debug pages, for vibration, income buffs, the speed of time and a deliberate
 * exception. Their actions set a value or fire one effect directly, and the units differ from one
 * to the next.
 */
#include <stdexcept>

#include "core/audio/MVibration.h"
#include "developer/DebugAction.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "engine/frame/Clock.h"

static void VibrateHaptic(Container& park, int number) {
    // SoftImpact serves as the upper bound, so a preset added after it would be turned into None
    // until this line is changed.
    const bool isKnown = number >= 0 && number <= static_cast<int>(HapticPreset::SoftImpact);
    park.Get<MVibration>().VibrateHaptic(isKnown ? static_cast<HapticPreset>(number) : HapticPreset::None);
}
// Takes hundredths, so 25 becomes 0.25.
static void SetInterval(Container& park, double hundredths) {
    park.Get<MVibration>().SetMinHapticInterval(static_cast<float>(hundredths / 100));
}
static const DebugPage vibroPage("Vibro", {{"VibrateHaptic", VibrateHaptic}, {"SetInterval", SetInterval}});

// This buff is stored as a fraction: 25 percent becomes 0.25.
static void SetDoubleIncomeProbability(Container& park, int percent) {
    park.Get<GlobalBuffStats>().DoubleIncomeProbabilityBuff.Set(static_cast<float>(percent) / 100);
}
// Unlike the probability above, this buff keeps whole percents: 25 stays 25.
static void SetTipsPercent(Container& park, int percent) {
    park.Get<GlobalBuffStats>().TipsChanceBuff.Set(static_cast<float>(percent));
}
static const DebugPage buffsPage("Buffs", {{"SetDoubleIncomeProbability", SetDoubleIncomeProbability, {0, 100}},
                                           {"SetTipsPercent", SetTipsPercent, {0, 100}}});

// A scale of 0 stops the clock and 1 is the normal pace, the same two values that Screenshoter
// uses.
static const DebugPage timePage(
    "Time", {
                {"SetTimescale", [](Container& park, float scale) { park.Get<Clock>().TimeScale = scale; }, {0, 100}},
                {"SetTimescale6", [](Container& park) { park.Get<Clock>().TimeScale = 6; }},
                {"SetTimescale0", [](Container& park) { park.Get<Clock>().TimeScale = 0; }},
                {"SetTimescale1", [](Container& park) { park.Get<Clock>().TimeScale = 1; }},
            });

static const DebugPage crashPage("Crash", {{"ThrowExp", [](Container&) { throw std::runtime_error("Texst"); }}});
