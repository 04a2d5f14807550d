#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "ui/base/Window.h"

class Label;
class MapCyclePlaytimeCalculator;
class MapLeaderboardController;
class MapLeaderboardElement;
class MPool;
class Rect;
class ScrollView;
class Texts;

// The leaderboard of the map: who went round all the parks the quickest, from the first one on. The player's own place
// stays in sight below the list; a player without a time sees how long they are on the way.
class MapLeaderboardPopup : public Window {
public:
    using Super = Window;
    TemplateOf<MapLeaderboardElement> _elementPrefab, _playerElementPrefab;
    Ref<Object> _elementsParent;
    Ref<Object> _inactivePlayerView; // for who has no time yet
    Ref<Label> _playerTime;
    Ref<MapLeaderboardElement> _ownPlace; // while the player's row is out of sight
    Ref<Rect> _content;
    Ref<ScrollView> _scroll;
    float _ownPlaceHeight = 0; // units by which the list gives way to it

    WindowType _windowType() const override { return {"MapLeaderboard"}; }
    const std::vector<Ref<MapLeaderboardElement>>& Views() const { return _views; }
    void Initialize(); // before it opens
    void Update() override;

private:
    void OnOpened() override;
    void OnClosed() override;
    void Clear();
    bool IsOwnRowInSight() const;
    void ScrollToBeatable() const;
    void MakeRoomBelow(bool isNeeded) const;
    void AddRow(TemplateOf<MapLeaderboardElement> from, const std::string& name, float playtime);
    bool HasTime() const;

    friend Container;
    struct Needs {
        MPool& mPool;
        Texts& texts;
        const MapLeaderboardController& mapLeaderboardController;
        const MapCyclePlaytimeCalculator& mapCyclePlaytimeCalculator;
    };
    Given<Needs> _needs;
    std::vector<Ref<MapLeaderboardElement>> _views;
    std::size_t _ownRow = 0;          // among them, for who has a time
    std::optional<float> _fullHeight; // of the list
};
BOOST_DESCRIBE_STRUCT(MapLeaderboardPopup, (),
                      (_elementPrefab, _playerElementPrefab, _elementsParent, _inactivePlayerView, _playerTime,
                       _ownPlace, _content, _scroll, _ownPlaceHeight))
