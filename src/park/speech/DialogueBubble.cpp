#include "park/speech/DialogueBubble.h"

#include <algorithm>
#include <utility>

#include "core/texts/RichText.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "park/speech/ParkName.h"
#include "ui/base/MUI.h"
#include "ui/elements/CoversPark.h"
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

// It can always be read as a whole; what people out of sight say can't be seen.
void DialogueBubble::Follow() {
    Vec2 place{0};
    bool isThere = _speaker && _speaker->IsActive();
    if (isThere) {
        const Vec2 head = _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), _speaker->Position());
        const Vec2 half = _needs->mUI.ScaledRectSize() * 0.5f, size = _root->Size();
        const float side = half.x - Edge - std::min(TailFromEnd, size.x / 2);
        place = {std::clamp(head.x, -side, side), std::clamp(head.y, Foot - half.y, half.y - Top - size.y)};
        isThere = glm::distance(place, head) < Reach;
    }
    _root->Owner().SetActive(isThere);
    if (!isThere) return;

    // Its body reaches towards the middle of the screen.
    const float width = _root->Size().x, room = std::max(0.f, _needs->mUI.ScaledRectSize().x / 2 - Edge - width / 2);
    const float farthest = std::max(0.f, width / 2 - TailFromEnd);
    float tailAt = std::clamp(place.x - std::clamp(place.x * 0.5f, -room, room), -farthest, farthest);
    const Vec2 corner = place + _root->AnchoredPosition() - Vec2(width / 2 + tailAt, 0);
    const Vec2 aside = CoversPark::WayOff(_needs->mUI, corner, corner + _root->Size());
    const float tailBefore = std::exchange(tailAt, std::clamp(tailAt - aside.x, -farthest, farthest));
    place += aside - Vec2(tailBefore - tailAt, 0); // the body slides along the tail first
    _root->SetPivot({0.5f + tailAt / width, 0});   // it grows out of its tail
    _tail->SetAnchoredPosition({tailAt, _tail->AnchoredPosition().y});

    const Vec2 low = place + _root->AnchoredPosition() - _root->Size() * _root->Pivot(), high = low + _root->Size();
    const auto placeOf = [this](Vec3 inPark) {
        return _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), inPark);
    };
    for (const ParkName* name : In().All<ParkName>()) place.y += name->WayOff({low.x, place.y}, high, placeOf);
    Owner().Find<Rect>()->SetAnchoredPosition(place);
}

void DialogueBubble::LateUpdate() { Follow(); }

void DialogueBubble::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _growing.Kill();
    _taps.Clear();
    _speaker = nullptr;
}
