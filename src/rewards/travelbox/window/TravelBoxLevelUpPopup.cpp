#include "rewards/travelbox/window/TravelBoxLevelUpPopup.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/WidgetMotion.h"
#include "rewards/boxes/opening/LootStage.h"
#include "rewards/travelbox/TravelBox.h"
#include "rewards/travelbox/window/TravelBoxInfoLine.h"
#include "ui/base/BaseUI.h"

static const ContentKind<TravelBoxLevelUpPopup> travelBoxLevelUpPopupKind;

void TravelBoxLevelUpPopup::Construct(TravelBox& travelBox) {
    _lifetime.Add(travelBox.BoxClosed.Subscribe([this, &travelBox](bool isNewLevel) {
        static constexpr double BarFills = 0.4;
        if (!isNewLevel || travelBox.IsLastLevel()) return;
        const auto open = [this, &travelBox] { OnNewLevel(travelBox); };
        Moving().Wait(BarFills).Then([this, open] { _needs->lootStage.Show(*this, open); }).On(*this);
    }));
}

void TravelBoxLevelUpPopup::OnNewLevel(const TravelBox& travelBox) {
    if (IsOpened.Get()) return;
    const std::size_t level = travelBox.CurrentLevel();
    OpenByFade();
    Show(*travelBox.Boxes()[level - 1], *travelBox.Boxes()[level], level);
}

void TravelBoxLevelUpPopup::Show(const LootBoxData& previous, const LootBoxData& next, std::size_t newLevel) {
    const auto add = [this](const Rect& parent, const LootBoxData& box, std::size_t level, bool isNew) {
        auto& line = _needs->mPool.Get(_line, {.parent = &parent.Owner(), .localScale = Vec3(1)});
        line.Owner().Find<Rect>()->SetAnchoredPosition(Vec2(0));
        line.Populate(box, level, isNew, false);
        _lines.emplace_back(line);
    };
    add(*_previousLevelParent, previous, newLevel, false);
    add(*_nextLevelParent, next, newLevel + 1, true);
}

float TravelBoxLevelUpPopup::Above() const { return (_needs->baseUI.ScaledRectSize().y + _body->Size().y) / 2; }

void TravelBoxLevelUpPopup::FadeIn() {
    const auto blink = [this] { return MoveTo(Moving(), *_blink, Axis::X, _blinkStartEnd.y, 0.4); };
    _blink->SetAnchoredPosition({_blinkStartEnd.x, _blink->AnchoredPosition().y});
    _act = Moving().InOrder();
    _act.Append(MoveTo(Moving(), *_body, Axis::Y, _bodyPlace, 0.7).From(Above()).With(Ease::OutBack));
    _act.Pause(0.3);
    _act.Append(MoveTo(Moving(), *_previousLevelParent, Axis::Y, -_nextLevelY, 0.7).With(Ease::InOutBack));
    _act.Join(MoveTo(Moving(), *_nextLevelParent, Axis::Y, 0, 0.7).With(Ease::InOutBack));
    _act.Append(blink().With(Ease::InQuad));
    _act.Pause(0.5);
    _act.Call([this] { CloseByFade(); });
    _act.On(*this);
}

Tween TravelBoxLevelUpPopup::FadeOut() { return MoveTo(Moving(), *_body, Axis::Y, Above(), 0.5).With(Ease::InBack); }

void TravelBoxLevelUpPopup::OnClosed() {
    Window::OnClosed();
    _act.Kill();
    _nextLevelParent->SetAnchoredPosition({0, _nextLevelY});
    _previousLevelParent->SetAnchoredPosition(Vec2(0));
    for (const auto& line : std::exchange(_lines, {}))
        if (line) line->ReturnToPool();
}
