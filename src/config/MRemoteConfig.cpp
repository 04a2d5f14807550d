/*
 * Holds the values that can be tuned from a remote service, built up in layers. The table Keys
 * gives each key its type and built-in value, config/Remote may replace that value, and the
 * service's own values come last. BindDefault has to run first, because it fills _data and so
 * fixes the type by which UpdateConfig asks the service. The getters then read _data by key and
 * type, and listeners learn of new values through ValuesChanged and ConfigUpdated.
 */
#include "config/MRemoteConfig.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/json/serialize.hpp>

#include "core/script/Answers.h"
#include "engine/content/Templates.h"
#include "platform/remote/IRemoteConfigService.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const AnswerOf<MRemoteConfig> remoteAnswer("remote", &MRemoteConfig::GetText);

using namespace std::string_literals;

namespace {

// Must be spelled as in Keys, since BindDefault writes to _data under this name.
constexpr const char* CalendarKey = "calendar_config";
constexpr const char* SecondCalendar = "_calendarConfig1"; // chosen in the developer menu

struct RemoteKey {
    const char* key;
    RemoteValue value; // unless config/Remote.json says otherwise; its type is the key's
};

// The one spelled "emplоyee_speed" has a Cyrillic o, here as in the service.
const RemoteKey Keys[] = {
    {"ab_test", 0},
    {"skip_after_app_start", 60},
    {"skip_after_any_inter", 50},
    {"skip_after_any_rewarded", 50},
    {"skip_after_reward_skip", 10},
    {"more_inters", true},
    {"much_more_inters", true},
    {"more_ads_for_google", false},
    {"more_ads_for_google_level", 1},
    {"first_inter_after_first_reward", true},
    {"show_banner", true},
    {"banner_on_bottom", true},
    {"banner_start_slide_level", 2},
    {"use_no_actions_interstitials", false},
    {"no_actions_time", 2.0},
    {"show_app_open_ad", false},
    {"show_unfold_inter", false},
    {"ad_break_over_no_ads", false},
    {"show_ad_break_screen", false},
    {"use_assistant", false},
    {"use_cloud", false},
    {"investor_start_game_level", 3},
    {"investor_slide_start_level", 10},
    {"investor_station_number", 2},
    {"investor_reward_seconds_amount", 60.0},
    {"investor_show_duration", 0},
    {"investor_hide_duration", 0},
    {"use_new_formula", true},
    {"use_investor_bubble", true},
    {"emplоyee_speed", 2.0},
    {"visitor_speed", 4.0},
    {"free_booster_length", 120.0},
    {"give_free_booster", true},
    {"offer_config", ""s},
    {"offline_earning_mul", 0.041},
    {"shop_gems_for_ad", ""s},
    {"first_skin_is_free", true},
    {"use_smart_queue", false},
    {"challenge_event_config", ""s},
    {"is_challenge_enabled", false},
    {"use_locale", false},
    {"use_no_connection", false},
    {"fixed_investor_bug", false},
    {"use_level_coefficients", false},
    {"use_easier_level_upgrade_balance_to_first", false},
    {"use_easier_level_upgrade_balance_to_other", false},
    {"use_short_level_upgrade_balance_to_second", false},
    {"level_balance_curve_coefficients", ""s},
    {"show_random_dialogues", false},
    {"use_piggy_bank", false},
    {"piggy_bank_config", ""s},
    {"piggy_bank_forced_offer_usage", false},
    {"piggy_bank_forced_offer_frequency", 0},
    {"use_travel_box", false},
    {"use_level_quests", false},
    {"use_income_offer_notificator", false},
    {"income_offer_notification_activation_delay", 7.0},
    {"income_offer_notification_rewards", "m10,m50,g1,g5,t1,b1"s},
    {"travel_box_config", ""s},
    {"use_travel_box_in_daily_reward", false},
    {"start_windows_queue_control", false},
    {"start_windows_queue", ""s},
    {"use_vault_reward_upgrade", false},
    {"vault_reward_upgrade_frequency", 0},
    {"vault_reward_upgrade_allow_tickets", false},
    {"use_meta", false},
    {"use_lootbox_replace", false},
    {"lootbox_replace_frequency", 0},
    {"lootbox_replace_boxes_type", ""s},
    {"available_languages", ""s},
    {"use_level_bonus", false},
    {"type_level_bonus", 0},
    {"level_bonus_extra_level_frequency", 0},
    {"ice_cream_event_config", ""s},
    {"use_ice_cream_event", false},
    {"use_old_daily_gift", false},
    {"use_no_ads_offer", false},
    {"use_items_offer", false},
    {"use_tickets", false},
    {"calendar_config", ""s},
    {"use_calendar", false},
    {"candy_shop_event_config", ""s},
    {"use_candy_shop", false},
    {"use_new_balance", false},
    {"new_balance_modifiers", ""s},
    {"use_new_map", false},
    {"use_late_balance_fix", false},
    {"late_balance_fix_data", ""s},
    {"use_ftue_new_quests", false},
    {"use_candy_event_custom_settings", false},
};

// What config/Remote says: values holds just the keys that the document names, and BindDefault
// takes the others from Keys. The second calendar stands apart because it is no key of its own,
// but a substitute for the value of another.
struct Defaults {
    std::map<std::string, RemoteValue> values;
    std::string secondCalendar;
};

// The type that out already holds decides how the value is read, so the caller must put a value of
// the right type there first. A key that holds 2.0 is read as a double, one that holds true as a
// bool.
void Read(const json::value& value, RemoteValue& out, Reading& reading, const Place& at) {
    if (std::string* text = std::get_if<std::string>(&out); text && (value.is_object() || value.is_array()))
        *text = json::serialize(value); // a text that is JSON itself needn't be quoted
    else
        std::visit([&](auto& typed) { Read(value, typed, reading, at); }, out);
}

void Read(const json::value& value, Defaults& out, Reading& reading, const Place& at) {
    for (const auto& entry : ReadObject(value, at)) {
        const Place here{&at, entry.key()};
        // Tested before the search in Keys, where this name doesn't occur and would be refused as
        // unknown.
        if (entry.key() == SecondCalendar) {
            // Starts as a text, so that Read takes a calendar written as a JSON object or array
            // and stores it serialized.
            RemoteValue text = ""s;
            Read(entry.value(), text, reading, here);
            out.secondCalendar = std::get<std::string>(text);
            continue;
        }
        const auto key =
            std::find_if(std::begin(Keys), std::end(Keys), [&](const RemoteKey& k) { return entry.key() == k.key; });
        // A misspelled key in the document stops the reading here instead of leaving the built-in
        // value in force unnoticed.
        if (key == std::end(Keys)) throw ContentError(here, "unknown key");
        // The built-in value goes into the map first to set the type, then the document's value is
        // read over it.
        Read(entry.value(), out.values.emplace(key->key, key->value).first->second, reading, here);
    }
}

} // namespace

// Sets all keys to their defaults and tells the listeners, then takes the service's values at once
// or as soon as it is activated. Listeners can therefore hear ValuesChanged twice: first for the
// defaults, later for the service's values.
void MRemoteConfig::BindDefault() {
    Defaults defaults;
    _needs->templates.ReadInto(defaults, "config/Remote");
    for (const RemoteKey& key : Keys) {
        const auto builtIn = defaults.values.find(key.key);
        _data[key.key] = builtIn == defaults.values.end() ? key.value : builtIn->second;
    }
    // Has to follow the loop, which writes the ordinary calendar under the same key. A calendar
    // text from the service still replaces it in UpdateConfig.
    if (_needs->prefsManager.GetInt(PrefKeys::UseCalendarV1Config) == 1) _data[CalendarKey] = defaults.secondCalendar;
    ValuesChanged.Raise();

    // Ends the wait that an earlier call may have left, so that it can't run UpdateConfig beside
    // the new one.
    _configLoaded.End();
    if (_needs->iRemoteConfigService.IsActivated())
        UpdateConfig();
    else
        _configLoaded = _needs->iRemoteConfigService.Activated.SubscribeOnce([this] { UpdateConfig(); });
}

// Lays the service's values over those in _data. BindDefault must have filled _data before,
// because the type found there chooses the getter.
void MRemoteConfig::UpdateConfig() {
    for (const RemoteKey& key : Keys) {
        std::string text = _needs->iRemoteConfigService.GetText(key.key);
        // An empty text leaves the present value in place, so the service can't blank out a
        // default text. The test is made on the text for numbers and switches too, since a plain 0
        // or false from their getters wouldn't show whether a value was given.
        if (text.empty()) continue;
        RemoteValue& value = _data[key.key];
        if (std::holds_alternative<bool>(value))
            value = _needs->iRemoteConfigService.GetBoolean(key.key);
        else if (std::holds_alternative<int>(value))
            value = static_cast<int>(_needs->iRemoteConfigService.GetInteger(key.key)); // its low 32 bits
        else if (std::holds_alternative<double>(value))
            value = _needs->iRemoteConfigService.GetDouble(key.key);
        else
            value = std::move(text);
    }
    // the first group that a player gets is the one that counts
    if (!_needs->prefsManager.HasKey(PrefKeys::AbTestNumber))
        _needs->prefsManager.SetInt(PrefKeys::AbTestNumber, GetIntValue("ab_test"));
    // Comes after the values and the test group are stored, so whoever reacts to it finds both in
    // place.
    ConfigUpdated.Set(true);
    ValuesChanged.Raise();
}

// Types are not converted: a key held in another type is treated like a missing one. Both log an
// error and give false, 0 or an empty text. GetIntValue("no_actions_time") gives 0, for instance,
// because that key holds the double 2.0.
template <class T>
T MRemoteConfig::Get(std::string_view key) const {
    const auto entry = _data.find(key);
    const T* value = entry == _data.end() ? nullptr : std::get_if<T>(&entry->second);
    if (!value) spdlog::error("Key not found! {}", key);
    return value ? *value : T{};
}
bool MRemoteConfig::GetBooleanValue(std::string_view key) const { return Get<bool>(key); }
int MRemoteConfig::GetIntValue(std::string_view key) const { return Get<int>(key); }
double MRemoteConfig::GetDoubleValue(std::string_view key) const { return Get<double>(key); }
std::string MRemoteConfig::GetStringValue(std::string_view key) const { return Get<std::string>(key); }

// Gives a value of whatever type as text. Unlike the typed getters it logs nothing for an unknown
// key and returns an empty text.
std::string MRemoteConfig::GetText(std::string_view key) const {
    const auto entry = _data.find(key);
    return entry == _data.end() ? ""
                                : std::visit([](const auto& value) { return Answers::Text(value); }, entry->second);
}

void MRemoteConfig::OverrideBooleanValue([[maybe_unused]] std::string_view key, [[maybe_unused]] bool value) {
#ifndef NDEBUG
    // Unknown keys are ignored, not added. The value holds until BindDefault runs again or
    // UpdateConfig finds a text for the key.
    if (const auto entry = _data.find(key); entry != _data.end()) entry->second = value;
#endif
}
