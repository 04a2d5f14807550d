/*
 * Fills the game's configuration from four documents and answers questions about the order of
 * parks, stars and tutorials. The constructor does the reading, and the static registrations make
 * the same documents known by kind. The lookups rely on the loaded lists: there must be at least
 * one park, and the star marks must ascend.
 */
#include "config/GameConfig.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"

static const DocumentKind gameKind("config/Game", [](ContentCheck& check, const std::string&) {
    const GameConfig all(check.templates); // with the documents that it reads besides
});
static const DocumentKind pricesKind("config/Prices", &ReadAs<Prices>);
static const DocumentKind eventPricesKind("config/EventPrices", &ReadAs<EventPrices>);
static const DocumentKind starLevelsKind("config/StarLevels", &ReadAs<std::vector<int>>);

GameConfig::GameConfig(Templates& templates) {
    templates.ReadInto(*this, "config/Game");
    // These three members are not among the described ones, so reading config/Game doesn't fill
    // them.
    templates.ReadInto(Prices, "config/Prices");
    templates.ReadInto(EventPrices, "config/EventPrices");
    templates.ReadInto(StarLevels, "config/StarLevels");
}

const LevelConfig& GameConfig::GetLevelConfig(int gameLevel) const {
    return LevelConfigs[static_cast<std::size_t>(GetIndexFromOrder(gameLevel))];
}
// A negative order counts as 0. With 12 parks, order 14 gives place 2.
int GameConfig::GetIndexFromOrder(int index) const { return std::max(index, 0) % UniqueLevelAmount(); }
int GameConfig::GetRawIndex(const LevelConfig& levelConfig) const {
    const auto it = std::ranges::find(LevelConfigs, levelConfig.name, &LevelConfig::name);
    return it == LevelConfigs.end() ? -1 : static_cast<int>(it - LevelConfigs.begin());
}

// The first mark is there from the beginning.
int GameConfig::GetStarsForLevel(int level) const {
    // With marks 0, 5 and 10, level 7 has reached two of them, which makes one star. A level equal
    // to a mark has reached it.
    return std::max(0, static_cast<int>(std::ranges::upper_bound(StarLevels, level) - StarLevels.begin()) - 1);
}

bool GameConfig::IsTutorialEnabled([[maybe_unused]] std::string_view tutorialType) const {
#ifndef NDEBUG
    if (SkipTutorial && !_enabledTutorialsFilter.empty())
        return std::find(_enabledTutorialsFilter.begin(), _enabledTutorialsFilter.end(), tutorialType) !=
               _enabledTutorialsFilter.end();
#endif
    return true;
}
