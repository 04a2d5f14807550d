/*
 * Keeps a pooled arrow at its target in one of two ways, both driven by LateUpdate. After
 * SetFollowTarget it moves a widget to the target's place in the park in each step; after
 * StayBeside it holds its distance from a widget and corrects it only when the window changes
 * size. Say puts words on a panel and keeps them on the screen, and MoveWithWindow calls it again,
 * as the room has changed.
 */
#include "ui/elements/UIArrow.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"
#include "ui/base/MUI.h"

static const ContentKind<UIArrow> uIArrowKind;

void UIArrow::SetFollowTarget(Object& target, Rect& movable, MUI& ui, const Camera& camera, Vec2 offset) {
    _target = target;
    _movable = movable;
    _ui = &ui;
    _camera = &camera;
    _offset = offset;
}

void UIArrow::Say(std::string words, float fromMiddle, float screenWidth) {
    static constexpr float Padding = 40, Margin = 24;
    _words->SetText(std::move(words));
    Object& panel = *_words->Owner().Parent();
    panel.SetActive(true);
    Rect& rect = *panel.Find<Rect>();
    rect.SetWidth(_words->PreferredWidth() + 2 * Padding);
    // Undoes the arrow's own turn, so that the words stay level.
    const Quat upright = glm::conjugate(Owner().LocalRotation());
    panel.SetLocalRotation(upright);
    // How far the arrow's own "up" points sideways: 1 to the right, -1 to the left, 0 when it
    // stands upright or on its head.
    const float back = (Owner().LocalRotation() * Vec3(0, 1, 0)).x, thick = rect.Size().y / 2;
    if (std::abs(back) > 0.5f) { // it lies on its side: the words go on from there, as far as the screen's edge
        const float begin = rect.AnchoredPosition().y - thick;
        // With a width of 1000, the arrow 200 right of the middle and the panel beginning 50 from
        // it, 500 - 200 - 50 - 24 = 226 are left to the right.
        const float room = screenWidth / 2 - back * fromMiddle - begin - Margin;
        rect.SetWidth(std::min(rect.Size().x, room));
        // The pivot sits half a height from the near end, so the panel grows away from the arrow:
        // 30 of 300 gives 0.1, or 0.9 towards the left.
        const float end = thick / rect.Size().x;
        rect.SetPivot({back < 0 ? 1 - end : end, 0.5f});
        return rect.SetAnchoredPosition({0, rect.AnchoredPosition().y});
    }
    rect.SetPivot(Vec2(0.5f));
    const float room = std::max(0.f, (screenWidth - rect.Size().x) / 2 - Margin);
    // For words 400 wide on 1000, room is 276; an arrow at 350 shifts them by -74. The turn brings
    // this shift into the arrow's own axes.
    const Vec3 aside = upright * Vec3(std::clamp(fromMiddle, -room, room) - fromMiddle, 0, 0);
    rect.SetAnchoredPosition({aside.x, rect.AnchoredPosition().y});
}

void UIArrow::StayBeside(const Rect& target) {
    _beside = target;
    _screenSize = _needs->screen.Size.Get();
    // Divided by the scale, the distance is in units and holds at other window sizes.
    _aside = (Vec2(Owner().Position()) - target.MiddleOnScreen()) / Owner().FindAbove<Canvas>()->Scale();
}

// An arrow that was never put beside a widget counts as having a target.
bool UIArrow::HasTarget() const { return !_beside || _beside->IsActive(); }

void UIArrow::MoveWithWindow() {
    static constexpr int Settling = 3;
    const Vec2 size = _needs->screen.Size.Get();
    // Each change of size starts the count anew, since the widget may reach its final place only
    // some steps later.
    if (std::exchange(_screenSize, size) != size) _unsettled = Settling;
    if (_unsettled == 0) return;
    --_unsettled;
    const float scale = Owner().FindAbove<Canvas>()->Scale();
    const Vec2 place = _beside->MiddleOnScreen() + _aside * scale;
    Rect& rect = *Owner().Find<Rect>();
    // Moves by the difference alone, so it doesn't matter how the arrow is anchored.
    rect.SetAnchoredPosition(rect.AnchoredPosition() + (place - Vec2(Owner().Position())) / scale);
    if (_words && _words->Owner().Parent()->IsActiveItself())
        Say(_words->Text(), (place.x - size.x / 2) / scale, size.x / scale);
}

void UIArrow::LateUpdate() {
    if (_beside) MoveWithWindow();
    if (!_target || !_movable) return;
    _movable->SetAnchoredPosition(_ui->GetUIPositionCentred(*_camera, _target->Position()) + _offset);
}

void UIArrow::ResetPose() {
    Owner().SetLocalRotation({1, 0, 0, 0});
    Owner().SetLocalScale(Vec3(1));
    if (_words) _words->Owner().Parent()->SetActive(false);
    if (auto* rect = Owner().Find<Rect>()) rect->SetAnchoredPosition(Vec2(0)); // where it last followed something
}

void UIArrow::OnSpawnFromPool() {
    PooledBehaviour::OnSpawnFromPool();
    ResetPose();
    if (Owner().Children().empty()) return;
    // Starts from 0 because the last use may have been stopped in the middle of a hop.
    _hopping = _needs->tweens.Move(*Owner().Children().front(), Axis::Y, _hop, static_cast<double>(_hopTime))
                   .From(0)
                   .With(Ease::OutSine)
                   .BackAndForth()
                   .Forever()
                   .Unscaled()
                   .ForShow();
}

void UIArrow::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _hopping.Kill();
    ResetPose();
    keepsInFront.reset();
    // Without these two, LateUpdate leaves the arrow alone until its next use.
    _target = nullptr;
    _beside = nullptr;
}
