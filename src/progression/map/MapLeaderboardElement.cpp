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
    const std::string hours = fmt::format("{:.0f}h", (playtime - sinceHour) / Hour);
    return sinceHour < 1 ? hours : hours + ' ' + FormatTimeEV2(sinceHour);
}

// Hours and minutes decide.
static std::string WithSmallSeconds(const std::string& time) {
    const std::size_t last = time.rfind(' ');
    if (last == std::string::npos || !time.ends_with('s')) return time;
    return fmt::format("{}<size=70%>{}</size>", time.substr(0, last), time.substr(last));
}

void MapLeaderboardElement::Initialize(const std::string& playerName, float playtime, int index) {
    _name->SetText(playerName);
    _playtime->SetText(WithSmallSeconds(TimeText(playtime)));
    _rank->SetText(std::to_string(index + 1));
    _rank->Owner().SetActive(index >= std::ssize(_firstPlacesView));
    for (int place = 0; place < std::ssize(_firstPlacesView); ++place)
        _firstPlacesView[static_cast<std::size_t>(place)]->SetActive(place == index);
}
