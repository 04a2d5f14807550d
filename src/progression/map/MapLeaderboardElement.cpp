#include "progression/map/MapLeaderboardElement.h"

#include <spdlog/fmt/fmt.h>

#include <cmath>

#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"

static const ContentKind<MapLeaderboardElement> mapLeaderboardElementKind;

// Hours count on beyond a day, so that times compare at a glance.
std::string MapLeaderboardElement::TimeText(float playtime) {
    static constexpr float Hour = 3600, Day = 24 * Hour; // seconds
    if (playtime < Day) return FormatTimeEV3(playtime);
    const float sinceHour = std::fmod(playtime, Hour);
    // All hours stand in place of the one in "1h 3m 5s".
    return fmt::format("{:.0f}", (playtime - sinceHour) / Hour) + FormatTimeEV3(Hour + sinceHour).substr(1);
}

// Hours and minutes decide: seconds are small, in a column of their own.
void MapLeaderboardElement::ShowTime(const std::string& time) const {
    const std::size_t last = time.rfind(' ') + 1;
    const bool hasSeconds = last > 0 && time.ends_with('s');
    _playtime->SetText(hasSeconds ? time.substr(0, last - 1) : time);
    _seconds->SetText(hasSeconds ? time.substr(last) : "");
}

void MapLeaderboardElement::Initialize(const std::string& playerName, float playtime, int index) {
    _name->SetText(playerName);
    ShowTime(TimeText(playtime));
    _rank->SetText(std::to_string(index + 1));
    _rank->Owner().SetActive(index >= std::ssize(_firstPlacesView));
    for (int place = 0; place < std::ssize(_firstPlacesView); ++place)
        _firstPlacesView[static_cast<std::size_t>(place)]->SetActive(place == index);
}
