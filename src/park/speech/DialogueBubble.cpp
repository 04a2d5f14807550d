#include "park/speech/DialogueBubble.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "core/texts/RichText.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "ui/base/MUI.h"
#include "ui/elements/CoversPark.h"
#include "ui/elements/ParkName.h"
#include "view/camera/CameraMovementBoundaries.h"
#include "view/camera/MCamera.h"

static const ContentKind<DialogueBubble> dialogueBubbleKind;

static constexpr std::size_t LineLength = 20; // letters of a wrapped text
static constexpr float TailFromEnd = 80;      // units
static constexpr float RoundEnd = 68;         // units, where no tail fits
static constexpr float MostLean = 0.45f;      // of its length, by which the tail's tip moves
static constexpr float Smallest = 0.3f;       // of its size, where it begins to grow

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

    _raisedBy = 0;
    _raisedAt = _needs->clock.GameTime();
    KeepClearOfSides();
    if (_type != DialogueBubbleType::RandomDialogue) {
        _raisedBy = WayUpToRoom(Owner().Find<Rect>()->AnchoredPosition());
        KeepClearOfSides();
    }
    _growing.Kill();
    _growing = _needs->tweens.Scale(root, Vec3(1), 0.4).From(Vec3(Smallest)).With(Ease::OutBack);
}

void DialogueBubble::FitText() {
    Rect& text = *_text->Owner().Find<Rect>();
    _text->_wraps = false;
    text.SetWidth(std::min(_text->PreferredWidth(), _widestText));
    _text->_wraps = true;
    text.SetWidth(_text->PreferredWidth()); // of its longest line
    text.SetHeight(_text->PreferredSize().y);
    _root->SetSize(text.Size() + _padding);
}

void DialogueBubble::Hide(std::function<void()> onFinished) {
    if (std::exchange(_isHiding, true)) return;
    _taps.Clear();
    _growing.Kill();
    _growing = _needs->tweens.Scale(_root->Owner(), Vec3(Smallest), 0.3).With(Ease::InBack).Then(std::move(onFinished));
}

float DialogueBubble::Outwards() const {
    const CameraMovementBoundaries& park = *_needs->mGame.LevelNow()._cameraMovementBoundaries;
    const float middle = (park.BottomLeft->Position().x + park.TopRight->Position().x) / 2;
    return _speaker->Position().x > middle ? 1.f : -1.f;
}

struct Box {
    Vec2 low, high;
};

static std::vector<Box> Covers(const Scene& scene, const MUI& ui) {
    std::vector<Box> covers;
    for (const CoversPark* cover : scene.All<CoversPark>()) {
        if (cover->Owner().FindAbove<DialogueBubble>()) continue;
        const auto corners = cover->Owner().Find<Rect>()->Corners();
        covers.push_back({ui.GetUIPositionCentred(Vec3(corners[0], 0)), ui.GetUIPositionCentred(Vec3(corners[2], 0))});
    }
    return covers;
}

void DialogueBubble::KeepClearOfSides() {
    OnSight();                        // at its height
    static constexpr float Edge = 24; // units
    const float half = _needs->mUI.ScaledRectSize().x / 2;
    const float besides =
        _icon->IsActiveItself() ? _icon->Find<Rect>()->Size().x / 2 + _icon->Find<Rect>()->AnchoredPosition().x : 0;
    _sides = {Edge - half, half - Edge - besides};
    const float foot = Owner().Find<Rect>()->AnchoredPosition().y + _root->AnchoredPosition().y;
    for (const Box& cover : Covers(In(), _needs->mUI)) {
        if (cover.low.y > foot + _root->Size().y || cover.high.y < foot) continue;
        const Vec2 sides = cover.low.x > 0 ? Vec2(_sides.x, std::min(_sides.y, cover.low.x - Edge - besides))
                                           : Vec2(std::max(_sides.x, cover.high.x + Edge), _sides.y);
        if (sides.y - sides.x >= _root->Size().x) _sides = sides;
    }
    OnSight();
}

// From its tail it reaches towards the middle of the park, where there is room, but not over the screen's edge.
void DialogueBubble::ReachInwards(float speakerAt) {
    const float width = _root->Size().x, farthest = std::max(0.f, width / 2 - TailFromEnd);
    const float left = _sides.x + width / 2, right = std::max(left, _sides.y - width / 2);
    const float middle = std::clamp(speakerAt - Outwards() * farthest, left, right);
    const float end = std::max(0.f, width / 2 - RoundEnd), tailAt = std::clamp(speakerAt - middle, -end, end);
    _root->SetPivot({0.5f + tailAt / width, 0}); // it grows out of its tail
    _tail->SetAnchoredPosition({tailAt, _tail->AnchoredPosition().y});
    const float aside = std::clamp(middle + tailAt - speakerAt, -TailFromEnd, TailFromEnd); // who leaves takes it along
    _root->SetAnchoredPosition({aside, _root->AnchoredPosition().y});
    const float lean = std::clamp(aside / _tail->Size().y, -MostLean, MostLean); // towards its speaker
    _tail->Owner().SetLocalRotation(Turned({0, 0, -glm::degrees(std::asin(lean))}));
}

float DialogueBubble::WayUpToRoom(Vec2 speakerAt) const {
    static constexpr float Gap = 40, Farthest = 280; // units; the former for its tail
    std::vector<Box> taken = Covers(In(), _needs->mUI);
    const Camera& camera = _needs->mCamera.WorldCamera();
    for (const ParkName* name : In().All<ParkName>()) {
        const Vec3 middle = name->Owner().Position(), half(name->_halfSize, 0);
        taken.push_back({_needs->mUI.GetUIPositionCentred(camera, middle - half),
                         _needs->mUI.GetUIPositionCentred(camera, middle + half)});
    }
    std::ranges::sort(taken, {}, [](const Box& box) { return box.low.y; });

    const Vec2 size = _root->Size(), home = speakerAt + _root->AnchoredPosition() - Vec2(_root->Pivot().x * size.x, 0);
    float foot = home.y;
    for (const Box& box : taken)
        if (box.low.x < home.x + size.x && box.high.x > home.x && box.low.y < foot + size.y && box.high.y > foot)
            foot = box.high.y + Gap;
    return foot - home.y > Farthest ? 0 : foot - home.y;
}

// Its speaker walks on, or the park moves under it.
void DialogueBubble::GlideToRoom(Vec2 speakerAt) {
    static constexpr double Glides = 0.1; // seconds for most of the way
    const double now = _needs->clock.GameTime(), since = now - std::exchange(_raisedAt, now);
    if (_type == DialogueBubbleType::RandomDialogue || since <= 0) return;
    _raisedBy += (WayUpToRoom(speakerAt) - _raisedBy) * static_cast<float>(1 - std::exp(-since / Glides));
}

void DialogueBubble::OnSight() {
    const bool isThere = _speaker && _speaker->IsActive();
    _root->Owner().SetActive(isThere);
    if (!isThere) return;
    const Vec2 place = _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), _speaker->Position());
    ReachInwards(place.x);
    GlideToRoom(place);
    Owner().Find<Rect>()->SetAnchoredPosition(place + Vec2(0, _raisedBy));
}

void DialogueBubble::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _growing.Kill();
    _taps.Clear();
    _speaker = nullptr;
}
