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
#include "progression/map/MapCyclePlaytimeCalculator.h"
#include "progression/map/MapLeaderboardController.h"
#include "progression/map/MapLeaderboardElement.h"

static const ContentKind<MapLeaderboardPopup> mapLeaderboardPopupKind;

bool MapLeaderboardPopup::HasTime() const { return _needs->mapLeaderboardController.RegisteredPlayerTime() >= 0; }

void MapLeaderboardPopup::Initialize() {
    Clear();
    if (!_fullHeight) _fullHeight = _content->Size().y;
    _inactivePlayerView->SetActive(!HasTime());
    _content->SetHeight(*_fullHeight - (HasTime() ? 0 : _withPlayerTabRoom));

    std::multimap<float, std::string> quickestFirst;
    for (const auto& [name, playtime] : _needs->mapLeaderboardController.LeaderboardData())
        quickestFirst.emplace(playtime, name);
    const float own = _needs->mapLeaderboardController.RegisteredPlayerTime();
    bool isPlaced = !HasTime();
    const auto place = [&] {
        _ownRow = _views.size();
        AddRow(_playerElementPrefab, _needs->texts.Get("You"), own);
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
    for (const auto& view : std::exchange(_views, {}))
        if (view) view->ReturnToPool();
}

void MapLeaderboardPopup::OnOpened() {
    Window::OnOpened();
    _scroll->Stop();
    _scroll->SetNormalizedPosition(1);
    if (HasTime()) ScrollToOwnRow();
}

// To the middle of the list, with those around the player.
void MapLeaderboardPopup::ScrollToOwnRow() const {
    _elementsParent->Find<LayoutGroup>()->Rebuild();
    const float room = _content->Size().y, all = _elementsParent->Find<Rect>()->Size().y;
    if (all <= room) return;
    const float middle = all * (static_cast<float>(_ownRow) + 0.5f) / static_cast<float>(_views.size());
    _scroll->SetNormalizedPosition(1 - std::clamp((middle - room / 2) / (all - room), 0.f, 1.f));
}

void MapLeaderboardPopup::OnClosed() {
    Window::OnClosed();
    Clear();
}

void MapLeaderboardPopup::Update() {
    if (!HasTime())
        _playerTime->SetText(MapLeaderboardElement::TimeText(_needs->mapCyclePlaytimeCalculator.TimeOnCycle()));
}
