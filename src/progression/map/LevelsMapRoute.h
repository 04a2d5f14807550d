#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"
#include "progression/map/LevelView.h"

class GameConfig;
class GameStats;
class Panel;
class ScrollView;

// The islands of the map, from the first park at the bottom to the last one, and the way that leads past them.
class LevelsMapRoute : public Component {
public:
    TemplateOf<LevelView> _view;
    TemplateOf<Panel> _point; // of the way
    Ref<Object> _viewsParent, _pointsParent;
    Ref<Rect> _light; // on the island of the player
    Ref<ScrollView> _scroll;
    float _spaceAbove = 293, _spaceBelow = 271; // units that the edges of the screen cover
    float _islandOffset = 290;                  // units from the middle
    float _closeness = 0.72f;                   // of islands: 1 is side by side
    float _closest = 0.78f, _widest = 1.5f;     // how far a tall screen pulls them apart
    // In a wide window, where they rise from one side to the other:
    float _wideScale = 1.35f; // of islands
    float _wideSigns = 1.5f;  // of their names, and what stands beside those
    float _wideStep = 720;    // units from each to the next one's right, where there is room
    Vec2 _wideSpace{210, 70}; // units below and above them
    Color _pointColor{1, 1, 1, 0.44f}, _walkedColor{1};

    void LateUpdate() override;
    void Show(LevelViewState current, const std::string& pastBadge, float arrowHeight);
    LevelView& CurrentView() const;
    LevelView& FirstLevelView() const { return *_views.front(); }
    void LiftBy(float units); // above somebody who talks about it
    void FocusToCurrent();    // and light up the last stretch of the way

private:
    void CreateViews();
    void Arrange();
    float Aside(std::size_t island) const;                          // units from the middle
    float FromMiddle(std::size_t island) const;                     // islands
    Vec2 OnWay(std::size_t from, std::size_t to, float part) const; // of the sea between two islands
    void DrawWay(std::size_t from);
    Panel& PointAt(std::size_t index);
    std::size_t Position() const;

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const GameStats& gameStats;
        Templates& templates;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    float _lift = 0, _arrowHeight = 0;         // units; the latter is below the first park
    Vec2 _arrangedRoom{0};                     // units
    std::vector<LevelView*> _views;            // the first park first
    std::vector<Panel*> _points, _lastStretch; // of the way; the ones that lead to the player
};
BOOST_DESCRIBE_STRUCT(LevelsMapRoute, (),
                      (_view, _point, _viewsParent, _pointsParent, _light, _scroll, _spaceAbove, _spaceBelow,
                       _islandOffset, _closeness, _closest, _widest, _wideScale, _wideSigns, _wideStep, _wideSpace,
                       _pointColor, _walkedColor))
