/*
 * Lays the parks out as a column of islands, or as a rising row in a wide window, with dots
 * between neighbours. Show has to come first: it creates the views, which the rest indexes into,
 * gives them their states and arranges them. Lifting, focusing and a new size of the scroll area
 * arrange them again. Arrange places the islands before the light and the dots, whose places are
 * taken from theirs.
 */
#include "progression/map/LevelsMapRoute.h"

#include <algorithm>

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/BezierCurve.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollFocus.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/WidePlace.h"

static const ContentKind<LevelsMapRoute> levelsMapRouteKind;

static constexpr int Points = 9; // stretches of the way between two islands: so many less one are drawn

std::size_t LevelsMapRoute::Position() const {
    return static_cast<std::size_t>(_needs->gameConfig.GetIndexFromOrder(_needs->gameStats.LevelNumber()));
}

LevelView& LevelsMapRoute::CurrentView() const { return *_views[Position()]; }

// In the order of the configuration.
void LevelsMapRoute::CreateViews() {
    const auto& parks = _needs->gameConfig.LevelConfigs;
    for (const LevelConfig& park : parks) {
        LevelView& view = _needs->templates.Instantiate(_view, *_viewsParent);
        // The view is pushed only below, so _views.size() is still this park's own index. The
        // first park gets the last one of the list as the one before it.
        view.SetPark(park, _views.empty() ? parks.back() : parks[_views.size() - 1]);
        view.Owner().SetActive(true);
        _views.push_back(&view);
    }
}

void LevelsMapRoute::Show(LevelViewState current, const std::string& pastBadge, float arrowHeight) {
    _arrowHeight = arrowHeight;
    if (_views.empty()) CreateViews();
    for (std::size_t i = 0; i < _views.size(); ++i) {
        _views[i]->SwitchState(i == Position()  ? current
                               : i < Position() ? LevelViewState::Completed
                                                : LevelViewState::Locked);
        // The current island is left out, since LevelsMapScreen::ShowBadge chooses its badge.
        if (i < Position()) _views[i]->SetBadge(pastBadge);
    }
    Arrange();
}

void LevelsMapRoute::LateUpdate() {
    // Arrange stores the size it worked with, so this holds once per change and not in every
    // frame.
    if (_scroll->Owner().Find<Rect>()->Size() != _arrangedRoom)
        FocusToCurrent(); // a window was pulled larger, a phone turned
}

void LevelsMapRoute::LiftBy(float units) {
    _lift = units;
    Arrange();
}

// Each a little higher than the one before: to the right and to the left, or across a wide window.
void LevelsMapRoute::Arrange() {
    const Vec2 room = _arrangedRoom = _scroll->Owner().Find<Rect>()->Size();
    const bool isWide = WidePlace::IsWide(room);
    // Eight islands in a room of 4800 units get a step of 600, and the scale below becomes 1.35 *
    // 600 / 720 = 1.125. Narrower steps never shrink an island below 1. Enlarge runs before any
    // height is read.
    const float step = std::min(_wideStep, room.x / static_cast<float>(_views.size()));
    for (LevelView* view : _views)
        view->Enlarge(isWide ? std::max(1.f, _wideScale * step / _wideStep) : 1, isWide ? _wideSigns : 1);

    const auto heightOf = [this](std::size_t i) { return _views[i]->Rect().Size().y; };
    float way = 0;
    // From middle to middle: two islands 400 high lie 400 * 0.72 = 288 apart before they are
    // pulled.
    for (std::size_t i = 1; i < _views.size(); ++i) way += (heightOf(i - 1) + heightOf(i)) / 2 * _closeness;
    const Vec2 space = isWide ? _wideSpace : Vec2(_spaceBelow + _arrowHeight, _spaceAbove);
    const float below = space.x + heightOf(0) / 2, above = space.y + heightOf(_views.size() - 1) / 2;
    const float lift = isWide ? 0 : _lift; // who talks stands in the middle
    // The factor at which the way just fills the room; a single island has no way, and gets 1
    // instead of a division by zero. In a room of 2600, with 1000 for below and above and a way of
    // 800, it is 2, held at 1.5, which leaves 400 spare. Below _closest a column grows taller than
    // the room and scrolls, while a wide row may be pressed flatter.
    const float fitting = way > 0 ? (room.y - below - above) / way : 1;
    const float pulled = isWide ? std::clamp(fitting, 0.f, _widest) : std::clamp(fitting, _closest, _widest);
    const float spare = std::max(0.f, room.y - below - above - way * pulled); // half above, half below
    Owner().Find<Rect>()->SetHeight(below + above + way * pulled + spare + lift);

    float y = below + spare / 2 + lift;
    for (std::size_t i = 0; i < _views.size(); ++i) {
        if (i > 0) y += (heightOf(i - 1) + heightOf(i)) / 2 * _closeness * pulled;
        _views[i]->Rect().SetAnchoredPosition({isWide ? step * FromMiddle(i) : Aside(i), y});
    }
    _light->SetAnchoredPosition(CurrentView().Rect().AnchoredPosition() + Vec2(0, 20));

    // DrawWay only appends, so without this the dots would be listed again by each Arrange.
    _lastStretch.clear();
    for (std::size_t i = 0; i + 1 < _views.size(); ++i) DrawWay(i);
}

float LevelsMapRoute::Aside(std::size_t island) const {
    const float aside = island == Position() ? _islandOffset * 0.78f : _islandOffset; // it is larger
    return island % 2 == 0 ? aside : -aside;
}

float LevelsMapRoute::FromMiddle(std::size_t island) const {
    // Of five islands the first gives -2, the third 0 and the last 2, which centres the row.
    return static_cast<float>(island) - static_cast<float>(_views.size() - 1) / 2;
}

Panel& LevelsMapRoute::PointAt(std::size_t index) {
    // Dots are made when first asked for and then reused, so arranging again only moves and tints
    // them.
    while (_points.size() <= index) {
        _points.push_back(&_needs->templates.Instantiate(_point, *_pointsParent));
        _points.back()->Owner().SetActive(true);
    }
    return *_points[index];
}

// It leaves an island to the side, and climbs to the next.
Vec2 LevelsMapRoute::OnWay(std::size_t from, std::size_t to, float part) const {
    static constexpr float Foot = 0.13f; // part of an island's height below its middle
    const auto footOf = [](const LevelView& view) {
        return view.Rect().AnchoredPosition() - Vec2(0, view.Rect().Size().y * Foot);
    };
    const Vec2 begin = footOf(*_views[from]), end = footOf(*_views[to]);
    const Vec2 bend((begin.x + end.x) / 2, begin.y);
    return GetPointOn(std::array{begin, bend, end}, part);
}

void LevelsMapRoute::DrawWay(std::size_t from) {
    const bool isWalked = from < Position();
    for (int i = 1; i < Points; ++i) {
        // Each stretch owns eight panels in a row: stretch 2 uses 16 to 23. Parts run from 1/9 to
        // 8/9, so no dot lies on either end.
        Panel& point = PointAt(from * (Points - 1) + static_cast<std::size_t>(i) - 1);
        point.Owner().Find<Rect>()->SetAnchoredPosition(OnWay(from, from + 1, static_cast<float>(i) / Points));
        point._tint = isWalked ? _walkedColor : _pointColor;
        if (from + 1 == Position()) _lastStretch.push_back(&point);
    }
}

void LevelsMapRoute::FocusToCurrent() {
    Arrange(); // only what is open knows its room
    _scroll->Stop();
    FocusAtPoint(*_scroll, CurrentView().Rect().AnchoredPosition());
    double delay = 0.3;
    // The delay grows before it is used: the first dot waits 0.37 seconds, the second 0.44, and so
    // on towards the player. At the first park the list is empty.
    for (Panel* point : _lastStretch)
        _needs->tweens.Scale(point->Owner(), Vec3(1), 0.25).From(Vec3(0)).With(Ease::OutBack).After(delay += 0.07);
}
