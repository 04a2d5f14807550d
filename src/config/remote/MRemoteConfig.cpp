#include "config/remote/MRemoteConfig.h"

#include <spdlog/spdlog.h>

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/class.hpp>
#include <boost/json/serialize.hpp>
#include <cmath>
#include <set>

#include "core/script/Answers.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"
#include "platform/remote/IRemoteConfigService.h"
#include "saves/InvariantNumbers.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const AnswerOf<MRemoteConfig> remoteAnswer("remote", &MRemoteConfig::GetText);

using namespace std::string_literals;

namespace {

constexpr const char* CalendarKey = "calendar_config";
constexpr const char* SecondCalendar = "_calendarConfig1"; // chosen in the developer menu

// The keys by type; assets/config/Remote.json has their values.
constexpr const char* Switches[] = {"more_inters",
                                    "much_more_inters",
                                    "more_ads_for_google",
                                    "first_inter_after_first_reward",
                                    "show_banner",
                                    "banner_on_bottom",
                                    "use_no_actions_interstitials",
                                    "show_app_open_ad",
                                    "show_unfold_inter",
                                    "ad_break_over_no_ads",
                                    "show_ad_break_screen",
                                    "use_assistant",
                                    "use_cloud",
                                    "use_new_formula",
                                    "use_investor_bubble",
                                    "give_free_booster",
                                    "first_skin_is_free",
                                    "use_smart_queue",
                                    "is_challenge_enabled",
                                    "use_locale",
                                    "use_no_connection",
                                    "fixed_investor_bug",
                                    "use_level_coefficients",
                                    "use_easier_level_upgrade_balance_to_first",
                                    "use_easier_level_upgrade_balance_to_other",
                                    "use_short_level_upgrade_balance_to_second",
                                    "show_random_dialogues",
                                    "use_piggy_bank",
                                    "piggy_bank_forced_offer_usage",
                                    "use_travel_box",
                                    "use_level_quests",
                                    "use_income_offer_notificator",
                                    "use_travel_box_in_daily_reward",
                                    "start_windows_queue_control",
                                    "use_vault_reward_upgrade",
                                    "vault_reward_upgrade_allow_tickets",
                                    "use_meta",
                                    "use_lootbox_replace",
                                    "use_level_bonus",
                                    "use_ice_cream_event",
                                    "use_old_daily_gift",
                                    "use_no_ads_offer",
                                    "use_items_offer",
                                    "use_tickets",
                                    "use_calendar",
                                    "use_candy_shop",
                                    "use_new_balance",
                                    "use_new_map",
                                    "use_late_balance_fix",
                                    "use_ftue_new_quests",
                                    "use_candy_event_custom_settings"};
constexpr const char* WholeNumbers[] = {"ab_test",
                                        "skip_after_app_start",
                                        "skip_after_any_inter",
                                        "skip_after_any_rewarded",
                                        "skip_after_reward_skip",
                                        "more_ads_for_google_level",
                                        "banner_start_slide_level",
                                        "investor_start_game_level",
                                        "investor_slide_start_level",
                                        "investor_station_number",
                                        "investor_show_duration",
                                        "investor_hide_duration",
                                        "piggy_bank_forced_offer_frequency",
                                        "vault_reward_upgrade_frequency",
                                        "lootbox_replace_frequency",
                                        "type_level_bonus",
                                        "level_bonus_extra_level_frequency"};
constexpr const char* Numbers[] = {"no_actions_time",
                                   "investor_reward_seconds_amount",
                                   "empl\u043eyee_speed", // with a Cyrillic letter, as in the hosted table
                                   "visitor_speed",
                                   "free_booster_length",
                                   "offline_earning_mul",
                                   "income_offer_notification_activation_delay"};
constexpr const char* TextKeys[] = {"offer_config",
                                    "shop_gems_for_ad",
                                    "challenge_event_config",
                                    "level_balance_curve_coefficients",
                                    "piggy_bank_config",
                                    "income_offer_notification_rewards",
                                    "travel_box_config",
                                    "start_windows_queue",
                                    "lootbox_replace_boxes_type",
                                    "available_languages",
                                    "ice_cream_event_config",
                                    "calendar_config",
                                    "candy_shop_event_config",
                                    "new_balance_modifiers",
                                    "late_balance_fix_data"};

struct Range {
    double value = 0, least = 0, most = RemoteEntry{}.most;
};
BOOST_DESCRIBE_STRUCT(Range, (), (value, least, most))

void Read(const json::value& value, RemoteEntry& out, Reading& reading, const Place& at) {
    if (std::string* text = std::get_if<std::string>(&out.value); text && value.is_structured()) {
        *text = json::serialize(value); // a text that is JSON itself needn't be quoted
    } else if (const json::object* fields = std::holds_alternative<bool>(out.value) ? nullptr : value.if_object()) {
        Range range;
        Read(value, range, reading, at);
        out.least = range.least;
        out.most = range.most;
        Read(fields->at("value"), out, reading, Place{&at, "value"});
    } else {
        std::visit([&](auto& typed) { Read(value, typed, reading, at); }, out.value);
    }
}

struct Table {
    std::map<std::string, RemoteEntry, std::less<>> entries;
    std::string secondCalendar;
};

void Read(const json::value& value, Table& out, Reading& reading, const Place& at) {
    const auto add = [&out](const auto& keys, const RemoteValue& type) {
        for (const char* key : keys) out.entries[key].value = type;
    };
    add(Switches, false);
    add(WholeNumbers, 0);
    add(Numbers, 0.);
    add(TextKeys, std::string());
    for (const auto& field : ReadObject(value, at)) {
        const Place here{&at, field.key()};
        if (field.key() == SecondCalendar) {
            RemoteEntry calendar{std::string()};
            Read(field.value(), calendar, reading, here);
            out.secondCalendar = std::get<std::string>(calendar.value);
            continue;
        }
        const auto entry = out.entries.find(field.key());
        if (entry == out.entries.end()) throw ContentError(here, "unknown key");
        Read(field.value(), entry->second, reading, here);
    }
    const auto require = [&](const std::string& key) {
        if (!value.get_object().contains(key)) throw ContentError(at, "no value for '" + key + "'");
    };
    for (const auto& [key, entry] : out.entries) require(key);
    require(SecondCalendar);
}

static const DocumentKind remoteKind("config/Remote", &ReadAs<Table>);

// What the service reads as no may also be a damaged text.
bool SaysNo(const std::string& text) {
    static const std::set<std::string> no{"0", "false", "f", "no", "n", "off"};
    return no.contains(boost::to_lower_copy(text));
}

// What is left of a text that went missing on the way to the service.
bool IsEmpty(const std::string& text) { return text == "null" || text == "{}" || text == "[]"; }

} // namespace

void MRemoteConfig::BindDefault() {
    Table table;
    _needs->templates.ReadInto(table, "config/Remote");
    _data = std::move(table.entries);
    if (_needs->prefsManager.GetInt(PrefKeys::UseCalendarV1Config) == 1)
        _data[CalendarKey].value = table.secondCalendar;
    _builtIn = _data;
    ValuesChanged.Raise();

    _configLoaded.End();
    if (_needs->iRemoteConfigService.IsActivated())
        UpdateConfig();
    else
        _configLoaded = _needs->iRemoteConfigService.Activated.SubscribeOnce([this] { UpdateConfig(); });
}

void MRemoteConfig::UpdateConfig() {
    for (auto& [key, entry] : _data)
        if (const std::string text = _needs->iRemoteConfigService.GetText(key); !text.empty()) Take(key, text, entry);
    // the first group that a player gets is the one that counts
    if (!_needs->prefsManager.HasKey(PrefKeys::AbTestNumber))
        _needs->prefsManager.SetInt(PrefKeys::AbTestNumber, GetIntValue("ab_test"));
    ConfigUpdated.Set(true);
    ValuesChanged.Raise();
}

void MRemoteConfig::Take(const std::string& key, const std::string& text, RemoteEntry& entry) const {
    const auto refuse = [&] {
        spdlog::error("The remote value '{}' of {} can't be meant: it stays {}", text, key, GetText(key));
    };
    if (std::holds_alternative<std::string>(entry.value)) return IsEmpty(text) ? refuse() : void(entry.value = text);
    if (std::holds_alternative<bool>(entry.value)) {
        const bool isOn = _needs->iRemoteConfigService.GetBoolean(key);
        return isOn || SaysNo(text) ? void(entry.value = isOn) : refuse();
    }

    const bool isWhole = std::holds_alternative<int>(entry.value);
    std::optional<double> number = ParseInvariant(text);
    static constexpr double Longest = 1e15;
    if (isWhole && number && std::abs(*number) < Longest)
        number = static_cast<int>(static_cast<std::int64_t>(*number)); // its low 32 bits
    if (!number || !(*number >= entry.least && *number <= entry.most)) return refuse();
    if (isWhole)
        entry.value = static_cast<int>(*number);
    else
        entry.value = *number;
}

template <class T>
T MRemoteConfig::Get(std::string_view key) const {
    const auto entry = _data.find(key);
    const T* value = entry == _data.end() ? nullptr : std::get_if<T>(&entry->second.value);
    if (!value) spdlog::error("Key not found! {}", key);
    return value ? *value : T{};
}
bool MRemoteConfig::GetBooleanValue(std::string_view key) const { return Get<bool>(key); }
int MRemoteConfig::GetIntValue(std::string_view key) const { return Get<int>(key); }
double MRemoteConfig::GetDoubleValue(std::string_view key) const { return Get<double>(key); }
std::string MRemoteConfig::GetStringValue(std::string_view key) const { return Get<std::string>(key); }

std::string MRemoteConfig::GetText(std::string_view key) const {
    const auto entry = _data.find(key);
    return entry == _data.end()
               ? ""
               : std::visit([](const auto& value) { return Answers::Text(value); }, entry->second.value);
}

void MRemoteConfig::LogFault(std::string_view key, const std::string& fault) const {
    spdlog::error("the remote value {} is wrong, the built-in one counts: {}", key, fault);
}

void MRemoteConfig::OverrideBooleanValue(std::string_view key, bool value) {
    if (const auto entry = _data.find(key); entry != _data.end()) entry->second.value = value;
}
