/*
 * Writes debug switches into the saves, one integer key for each except for the meta switch, which
 * needs three. Nothing is applied here: the buttons only store values under keys.
 */
#include "developer/DebugAction.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

// The bool turns into an int on the way, so on is saved as 1 and off as 0.
static void Save(Container& park, const char* key, bool on) { park.Get<PrefsManager>().SetInt(key, on); }

static void SetDebugUseMeta(Container& park, bool on) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    Save(park, "DebugUseMetaKey", on);
    // Marked as checked even when switching off, so that the result beside it counts as known: off
    // leaves 0, 1, 0 and on leaves 1, 1, 1.
    Save(park, "PrefMetaChecked", true);
    Save(park, "PrefMetaCheckingResult", on);
}

static const DebugPage debugKeysPage(
    "DebugKeys",
    {
        {"SetDebugUseMeta", SetDebugUseMeta},
        {"SetDebugV1CalendarConfig", [](Container& park, bool on) { Save(park, PrefKeys::UseCalendarV1Config, on); }},
        {"SetDebugUseMap", [](Container& park, bool on) { Save(park, "UseMapDebug", on); }},
        {"SetDebugUseNewFTUEQuests", [](Container& park, bool on) { Save(park, "UseFTUEQuestsDebug", on); }},
        {"SetDebugUseAssistant", [](Container& park, bool on) { Save(park, "UseAssistantDEbug", on); }},
        {"SetDebugUseBrokenCheck", [](Container& park, bool on) { Save(park, "UseBrokenCheck", on); }},
        {"SetDebugUseCalendar", [](Container& park, bool on) { Save(park, "UseCalendarDebug", on); }},
    });
