#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/Sequence.h"
#include "ui/base/Window.h"

class BaseUI;
class LootBoxData;
class LootStage;
class MPool;
class Rect;
class TravelBox;
class TravelBoxInfoLine;

// The travel box has come to another level: the old box rolls away, the better one comes. It closes by itself.
class TravelBoxLevelUpPopup : public Window {
public:
    using Super = Window;
    TemplateOf<TravelBoxInfoLine> _line;
    Ref<Rect> _previousLevelParent, _nextLevelParent;
    Ref<Rect> _body;
    Ref<Rect> _blink;         // a light that runs over the new one
    Vec2 _blinkStartEnd{0};   // from x to y
    float _bodyPlace = 273;   // units above the middle
    float _nextLevelY = -379; // where the new one waits

    void Construct(TravelBox& travelBox);
    static constexpr auto Inject = &TravelBoxLevelUpPopup::Construct;

    void Show(const LootBoxData& previous, const LootBoxData& next, std::size_t newLevel); // its place in the list

    WindowType _windowType() const override { return {"TravelBoxLevelUpPopup"}; }

private:
    void OnNewLevel(const TravelBox& travelBox);
    void FadeIn() override;
    Tween FadeOut() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    float Above() const; // out of sight

    friend Container;
    struct Needs {
        MPool& mPool;
        BaseUI& baseUI;
        LootStage& lootStage;
    };
    Given<Needs> _needs;
    std::vector<Ref<TravelBoxInfoLine>> _lines;
    Sequence _act;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(TravelBoxLevelUpPopup, (),
                      (_line, _previousLevelParent, _nextLevelParent, _body, _blink, _blinkStartEnd, _bodyPlace,
                       _nextLevelY))
