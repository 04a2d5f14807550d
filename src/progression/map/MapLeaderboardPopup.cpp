/*
 * Shows the ranking as a list of pooled rows with the player's own row sorted in. Initialize
 * builds the rows before the window opens, OnOpened lays them out and scrolls, and closing hands
 * them back to the pool. While the window is open, Update decides each frame whether the player's
 * place has to be repeated below the list, and shortens the list to make room for it. A row's
 * index in _views is also its rank, counted from 0.
 */
#include "progression/map/MapLeaderboardPopup.h"

#include <algorithm>
#include <map>

#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "progression/map/MapCyclePlaytimeCalculator.h"
#include "progression/map/MapLeaderboardController.h"
#include "progression/map/MapLeaderboardElement.h"

static const ContentKind<MapLeaderboardPopup> mapLeaderboardPopupKind;

bool MapLeaderboardPopup::HasTime() const { return _needs->mapLeaderboardController.RegisteredPlayerTime() >= 0; }

void MapLeaderboardPopup::Initialize() {
    Clear();
    // Read only the first time, because MakeRoomBelow changes this very height; reading it again
    // could take a shortened list for the full one.
    if (!_fullHeight) _fullHeight = _content->Size().y;
    _inactivePlayerView->SetActive(!HasTime());

    // A multimap sorts by time and keeps players whose times are equal, where a map would drop all
    // but one.
    std::multimap<float, std::string> quickestFirst;
    for (const auto& [name, playtime] : _needs->mapLeaderboardController.LeaderboardData())
        quickestFirst.emplace(playtime, name);
    const float own = _needs->mapLeaderboardController.RegisteredPlayerTime();
    // Without a time, own is -1 and would come out ahead of everybody, so the row counts as placed
    // from the start.
    bool isPlaced = !HasTime();
    const auto place = [&] {
        // Taken before AddRow, while the size is still the index that the new row is about to get.
        _ownRow = _views.size();
        AddRow(_playerElementPrefab, _needs->texts.Get("You"), own);
        _ownPlace->Initialize(_needs->texts.Get("You"), own, static_cast<int>(_ownRow));
        isPlaced = true;
    };
    for (const auto& [playtime, name] : quickestFirst) {
        if (!isPlaced && own < playtime) place();
        AddRow(_elementPrefab, name, playtime);
    }
    if (!isPlaced) place(); // slower than all
}

void MapLeaderboardPopup::AddRow(TemplateOf<MapLeaderboardElement> from, const std::string& name, float playtime) {
    auto& row = _needs->mPool.Get(from, {.parent = _elementsParent.Get(), .localScale = Vec3(1)});
    row.Owner().SetPlaceAmongSiblings(_views.size()); // the pool hands them out in any order
    row.Initialize(name, playtime, static_cast<int>(_views.size()));
    _views.emplace_back(row);
}

void MapLeaderboardPopup::Clear() {
    // _views is empty before the first row goes back, so nothing can reach a returned row through
    // it, and Update does nothing until the next Initialize.
    for (const auto& view : std::exchange(_views, {}))
        if (view) view->ReturnToPool();
}

void MapLeaderboardPopup::OnOpened() {
    Window::OnOpened();
    // The rows need their final places first, as both the scrolling and the check for the own row
    // measure them.
    _elementsParent->Find<LayoutGroup>()->Rebuild();
    ScrollToBeatable();
    Update();
}

// The first one whose time this round can still be under stands on top.
void MapLeaderboardPopup::ScrollToBeatable() const {
    _scroll->Stop();
    const float onTheWay = _needs->mapCyclePlaytimeCalculator.TimeOnCycle();
    const auto quicker = std::ranges::count_if(_needs->mapLeaderboardController.LeaderboardData(),
                                               [=](const auto& player) { return player.Playtime <= onTheWay; });
    const Rect& list = *_elementsParent->Find<Rect>();
    const float range = list.Size().y - _content->Size().y;
    // Rows are taken as equally high. With a list of 10000 units, 100 rows, 20 quicker players and
    // a view of 1000, above is 2000, range is 9000 and the position is 1 - 2000 / 9000, about
    // 0.78; 1 is the top.
    const float above = list.Size().y * static_cast<float>(quicker) / static_cast<float>(_views.size());
    _scroll->SetNormalizedPosition(range > 0 ? std::max(0.f, 1 - above / range) : 1);
}

// Above what may stand below the list.
bool MapLeaderboardPopup::IsOwnRowInSight() const {
    const Rect& row = *_views[_ownRow]->Owner().Find<Rect>();
    const float below = -SwitchToRectTransform(row.MiddleOnScreen(), _content->Owner()).y; // from the list's upper edge
    // Measured against the shortened list even while it has its full height. Otherwise showing the
    // own place would change the answer, and the two could alternate from frame to frame.
    return below > 0 && below + row.Size().y / 2 < *_fullHeight - _ownPlaceHeight;
}

void MapLeaderboardPopup::MakeRoomBelow(bool isNeeded) const {
    _content->SetHeight(*_fullHeight - (isNeeded ? _ownPlaceHeight : 0));
}

void MapLeaderboardPopup::OnClosed() {
    Window::OnClosed();
    Clear();
}

void MapLeaderboardPopup::Update() {
    if (_views.empty()) return;
    // HasTime() is asked first because _ownRow means nothing without a time.
    const bool isOwnPlaceShown = HasTime() && !IsOwnRowInSight();
    _ownPlace->Owner().SetActive(isOwnPlaceShown);
    MakeRoomBelow(isOwnPlaceShown || !HasTime());
    if (!HasTime())
        _playerTime->SetText(MapLeaderboardElement::TimeText(_needs->mapCyclePlaytimeCalculator.TimeOnCycle()));
}
