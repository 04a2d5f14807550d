/*
 * Gathers what is known of the player and the park as pairs of name and text, and keeps the play
 * time that is among them. Read changes nothing; CountTime advances the saved total and the
 * average frame rate, which then stay as they are until the next count. The end of the last
 * counted stretch is remembered, so no stretch is added twice.
 */
#include "analytics/delivery/UserProperties.h"

#include <algorithm>

#include "core/quality/MQuality.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/systems/Infos.h"
#include "economy/income/IncomeBoosts.h"
#include "engine/content/Services.h"
#include "engine/world/Screen.h"
#include "meta/cards/MetaInventory.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/stations/BuildingInfo.h"
#include "platform/OutsideServices.h"
#include "saves/InvariantNumbers.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const ServiceKind<UserProperties> userPropertiesKind;

std::vector<std::pair<const char*, std::string>> UserProperties::Read() const {
    return {
        {"time_in_game", ToInvariantText(TimeInGame())},
        {"level_id", std::to_string(_needs->gameStats.LevelNumber())},
        {"current_session_duration", ToInvariantText(static_cast<float>(_needs->clock.UnscaledTime()))},
        {"online", _needs->outsideServices.IsOnline() ? "True" : "False"},
        {"average_fps", ToInvariantText(_avgFrameRate)},
        {"game_loaded_realtime", GameLoadedRealtime()},
        {"money_balance", ToInvariantText(_needs->levelStats.Money.Get())},
        {"gems_balance", std::to_string(_needs->gameStats.HardBalance().Get())},
        {"zone_id", std::to_string(OpenBuildings())},
        {"outfit_buff", ToInvariantText(_needs->outfitBuffStats.AllProfitMultiplier.Get())},
        {"boost_buff", fmt::format("{:.1f}", _needs->incomeBoosts.IncomeMultiplier().Get())},
        {"quality_level", std::to_string(static_cast<int>(_needs->mQuality.Quality()))},
        {"invest_coins", ToInvariantText(_needs->gameStats.InvestCoins.Get())},
        {"card_power", std::to_string(_needs->metaInventory.CurrentPower().Get())},
        {"attr_campaign", OfDevice(PrefKeys::AttrCampaign)},
        {"attr_creative", OfDevice(PrefKeys::AttrCreative)},
        {"attr_network", OfDevice(PrefKeys::AttrNetwork)},
    };
}

std::string UserProperties::OfDevice(const char* key) const {
    const auto* text = _needs->saveStore.Find<std::string>(key);
    // A key that was never saved gives an empty text, so the property is still listed.
    return text ? *text : "";
}

std::string UserProperties::GameLoadedRealtime() const {
    const Instant now = _needs->clock.Now();
    // A load time later than now, as after the clock was set back, would give a negative duration;
    // the time since the start stands in for it.
    if (!_loadTime || *_loadTime > now) return ToInvariantText(static_cast<float>(_needs->clock.UnscaledTime()));
    return ToInvariantText(std::chrono::duration<double>(now - *_loadTime).count());
}

int UserProperties::OpenBuildings() const {
    const auto& buildings = _needs->infos.OfType<BuildingInfo>();
    // Tells a game without buildings from a park where none is active, which gives 0. Two active
    // out of five give 2.
    if (buildings.Count() == 0) return -1;
    return static_cast<int>(
        std::ranges::count_if(buildings.items, [](const BuildingInfo* building) { return building->IsActive.Get(); }));
}

float UserProperties::TimeInGame() const { return _needs->prefsManager.GetFloat(PrefKeys::TimeInGame); }

void UserProperties::CountTime() {
    const Clock& clock = _needs->clock;
    // Avoids a division by zero. `_countedUntil` stays as it was, so the time skipped here is
    // added by the next count.
    if (clock.GameTime() <= 0) return;
    // An average over all the game time so far, not the current rate: 1800 pictures in 60 seconds
    // give 30.
    _avgFrameRate = static_cast<float>(_needs->screen.PicturesShown / clock.GameTime());
    const double now = clock.UnscaledTime();
    // Adds only what passed since the last count: with 500 saved, `_countedUntil` at 100 and now
    // at 130, the total becomes 530.
    _needs->prefsManager.SetFloatWithNextWrite(PrefKeys::TimeInGame,
                                               TimeInGame() + static_cast<float>(now - _countedUntil));
    _countedUntil = now;
}
