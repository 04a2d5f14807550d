#include "park/speech/DialogueBubble.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/texts/RichText.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "ui/base/MUI.h"
#include "view/camera/MCamera.h"

static const ContentKind<DialogueBubble> dialogueBubbleKind;

static constexpr std::size_t LineLength = 20; // letters of a wrapped text
static constexpr float TailFromEnd = 96;      // units
static constexpr float Smallest = 0.3f;       // of its size, where it begins to grow

// What it keeps clear of at the edges of the screen, and how far it may be from its speaker for that: units.
static constexpr float Edge = 24, Top = 300, Foot = 230, Reach = 150;

static std::string WithoutEnd(std::string text) {
    text.erase(text.find_last_not_of(" \n") + 1);
    return text;
}

void DialogueBubble::Show(const Dialogue& dialogue, Object& over) {
    _speaker = over;
    _type = dialogue.type;
    _priority = dialogue.priority;
    _isHiding = false;
    _text->SetText(dialogue.wrap ? WithoutEnd(WrapString(dialogue.text, LineLength)) : dialogue.text);
    _icon->SetActive(dialogue.showIcon);
    FitText();
    _aside.Begin();

    Object& root = _root->Owner();
    Panel& panel = *root.Find<Panel>();
    panel._edge = dialogue.showOutline ? _outline : 0;
    panel._takesTouches = static_cast<bool>(dialogue.onClick);
    Button& button = *root.Find<Button>();
    button.SetEnabled(panel._takesTouches);
    if (dialogue.onClick) _taps.Add(button.PointerDown.Subscribe(dialogue.onClick));

    Follow();
    _growing.Kill();
    _growing = _needs->tweens.Scale(root, Vec3(1), 0.4).From(Vec3(Smallest)).With(Ease::OutBack);
}

void DialogueBubble::FitText() {
    Rect& text = *_text->Owner().Find<Rect>();
    _text->_wraps = false;
    text.SetWidth(std::min(_text->PreferredWidth(), _widestText));
    _text->_wraps = true;
    text.SetHeight(_text->PreferredSize().y);
    _root->SetSize(text.Size() + _padding);
}

void DialogueBubble::Hide(std::function<void()> onFinished) {
    if (std::exchange(_isHiding, true)) return;
    _taps.Clear();
    _growing.Kill();
    _growing = _needs->tweens.Scale(_root->Owner(), Vec3(Smallest), 0.3).With(Ease::InBack).Then(std::move(onFinished));
}

// It can always be read as a whole, and never lies on its speaker. What people out of sight say can't be seen, nor can
// words without room.
void DialogueBubble::Follow() {
    std::optional<Vec2> place, aside;
    const Obstacles obstacles(_needs->mUI, &_root->Owner());
    if (_speaker && _speaker->IsActive()) place = PlaceOfTail();
    if (place) {
        const Vec2 corner = *place - Vec2(_root->Size().x / 2 + TailAt(place->x), 0);
        const Vec2 withTail = _root->Size() + _root->AnchoredPosition();
        aside = obstacles.WayOff(corner, corner + withTail, place->y);
    }
    _root->Owner().SetActive(aside.has_value());
    if (!aside) return _aside.Begin();

    const Vec2 moved = _aside.Follow(*aside, _needs->clock);
    const float width = _root->Size().x, farthest = std::max(0.f, width / 2 - TailFromEnd);
    const float before = TailAt(place->x), tailAt = std::clamp(before - moved.x, -farthest, farthest);
    _root->SetPivot({0.5f + tailAt / width, 0}); // it grows out of its tail
    _tail->SetAnchoredPosition({tailAt, _tail->AnchoredPosition().y});
    // The tail reaches down again, if nothing else is to be read there: the longer, the thinner.
    const float up = std::max(moved.y, 0.f);
    const float longer = obstacles.CanCross(*place, *place + Vec2(0, up)) ? up / _tail->Size().y : 0;
    _tail->Owner().SetLocalScale({1 / std::sqrt(1 + longer), 1 + longer, 1});
    Owner().Find<Rect>()->SetAnchoredPosition(*place + moved - Vec2(before - tailAt, 0)); // the body slides first
}

std::optional<Vec2> DialogueBubble::PlaceOfTail() const {
    const Vec2 head = _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), _speaker->Position());
    const Vec2 half = _needs->mUI.ScaledRectSize() * 0.5f, size = _root->Size();
    const float side = half.x - Edge - std::min(TailFromEnd, size.x / 2);
    const Vec2 place(std::clamp(head.x, -side, side), std::clamp(head.y, Foot - half.y, half.y - Top - size.y));
    return glm::distance(place, head) < Reach ? std::optional(place) : std::nullopt;
}

// From the middle of its body, which reaches towards the middle of the screen.
float DialogueBubble::TailAt(float x) const {
    const float width = _root->Size().x, room = std::max(0.f, _needs->mUI.ScaledRectSize().x / 2 - Edge - width / 2);
    const float farthest = std::max(0.f, width / 2 - TailFromEnd);
    return std::clamp(x - std::clamp(x * 0.5f, -room, room), -farthest, farthest);
}

void DialogueBubble::OnSight() { Follow(); }

void DialogueBubble::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _growing.Kill();
    _taps.Clear();
    _speaker = nullptr;
}
