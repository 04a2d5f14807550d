#include "progression/map/MapLeaderboardElement.h"

#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"

static const ContentKind<MapLeaderboardElement> mapLeaderboardElementKind;

// With days, once there are some: the shorter text would leave them out.
std::string MapLeaderboardElement::TimeText(float playtime) {
    static constexpr float Day = 86400; // seconds
    return playtime < Day ? FormatTimeEV3(playtime) : FormatTimeEV4Max3(playtime);
}

void MapLeaderboardElement::Initialize(const std::string& playerName, float playtime, int index) {
    _name->SetText(playerName);
    _playtime->SetText(TimeText(playtime));
    _rank->SetText(std::to_string(index + 1));
    _rank->Owner().SetActive(index >= std::ssize(_firstPlacesView));
    for (int place = 0; place < std::ssize(_firstPlacesView); ++place)
        _firstPlacesView[static_cast<std::size_t>(place)]->SetActive(place == index);
}
