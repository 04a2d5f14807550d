#include "engine/widgets/Interface.h"

#include <algorithm>
#include <span>

#include "engine/reactive/Failure.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Likeness.h"
#include "engine/widgets/Mask.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/TouchTarget.h"
#include "engine/widgets/UpdatedOnSight.h"
#include "engine/widgets/drawing/WidgetArt.h"

struct Interface::Surroundings {
    float alpha = 1;
    ClipArea clip = {};
    const ToneColors* tone = nullptr;
    PressedLook pressed = {};
    bool takesTouches = true;
};

template <class T>
static T* FindActive(const Object& object) {
    T* found = object.Find<T>();
    return found && found->IsActive() ? found : nullptr;
}

static ClipArea Within(const ClipArea& outer, const Rect& rect, const Mask& mask) {
    const auto corners = rect.Corners();
    const float unit = glm::length(Vec2(rect.Owner().World()[1])); // pixels
    const Vec2 besides(mask._besides * unit, 0);
    return {glm::max(outer.low, glm::min(corners[0], corners[2]) - besides),
            glm::min(outer.high, glm::max(corners[0], corners[2]) + besides),
            Vec2(mask._lowerFade, mask._upperFade) * unit};
}

static PressedLook LookOfPressed(const Rect& button, float depth) {
    static constexpr float Smaller = 0.06f, Larger = 0.11f, Most = 30; // parts of its size, units
    const float smaller = std::min(depth > 0 ? Smaller : Larger, Most / std::max(button.Size().x, 1.f));
    return {button.MiddleOnScreen(), 1 - smaller * depth, depth};
}

static void BringUpToDate(const Scene& scene) {
    const auto& all = scene.All<UpdatedOnSight>();
    for (std::size_t i = 0; i < all.size(); ++i) // they may switch others on and off
        try {
            all[i]->OnSight();
        } catch (const std::exception& failure) {
            LogFailure("what is to be seen", failure);
        }
    LayoutGroup::Settle(scene);
}

std::vector<ShownWidget> Interface::Shown() const {
    for (const auto& scene : _scenes.All()) BringUpToDate(*scene);
    std::vector<const Canvas*> canvases;
    for (const auto& scene : _scenes.All()) {
        for (const Canvas* canvas : scene->All<Canvas>()) { // of those of one order the younger is in front
            const auto isBehind = [](const Canvas* a, const Canvas* b) { return a->_order < b->_order; };
            canvases.insert(std::upper_bound(canvases.begin(), canvases.end(), canvas, isBehind), canvas);
        }
    }
    std::vector<ShownWidget> shown;
    for (const Canvas* canvas : canvases) {
        Surroundings around;
        around.takesTouches = canvas->_takesTouches;
        Gather(canvas->Owner(), around, shown);
    }
    return shown;
}

void Interface::Gather(const Object& object, Surroundings around, std::vector<ShownWidget>& shown) const {
    auto* rect = object.IsActive() ? object.Find<Rect>() : nullptr;
    if (!rect) return;
    if (const auto* group = FindActive<CanvasGroup>(object)) {
        around.alpha *= group->_alpha;
        around.takesTouches = around.takesTouches && group->_takesTouches;
    }
    auto* graphic = FindActive<Graphic>(object);
    auto* target = FindActive<TouchTarget>(object);
    if (const float depth = target ? target->PressedBy() : 0; depth != 0) around.pressed = LookOfPressed(*rect, depth);
    if (graphic || target)
        shown.push_back(
            {rect, graphic, target, around.alpha, around.clip, around.tone, around.pressed, around.takesTouches});
    if (const auto* panel = dynamic_cast<const Panel*>(graphic)) {
        if (const auto tone = panel->ShownTone())
            around.tone = &_art.Of(*tone);
        else if (panel->_color.top.a > 0.5f) { // a light ground of its own
            around.tone = nullptr;
            if (!target) around.pressed.depth = 0; // a badge's icon stays on it
        }
    }
    if (const auto* likeness = dynamic_cast<const Likeness*>(graphic)) GatherLikeness(*likeness, around.alpha, shown);
    if (const auto* mask = FindActive<Mask>(object)) around.clip = Within(around.clip, *rect, *mask);
    for (const auto& child : object.Children()) Gather(*child, around, shown);
}

void Interface::GatherLikeness(const Likeness& likeness, float alpha, std::vector<ShownWidget>& shown) const {
    if (!likeness.of) return;
    const std::size_t first = shown.size();
    Gather(*likeness.of, {.alpha = alpha, .takesTouches = false}, shown);
    for (ShownWidget& widget : std::span(shown).subspan(first)) widget.target = nullptr;
}

void Interface::Draw(Sheet& sheet) const {
    sheet.Clear();
    for (const ShownWidget& widget : Shown()) {
        if (!widget.graphic || widget.alpha <= 0) continue;
        sheet.Begin(*widget.rect, widget.alpha, widget.clip, widget.tone, widget.pressed);
        widget.graphic->Draw(sheet);
    }
}

Interface::Hit Interface::TouchedAt(Vec2 onScreen) const {
    const std::vector<ShownWidget> shown = Shown();
    for (auto widget = shown.rbegin(); widget != shown.rend(); ++widget) {
        if (!widget->takesTouches || !widget->clip.Contains(onScreen)) continue;
        const Object& object = widget->rect->Owner();
        if (widget->target && widget->rect->Contains(onScreen, widget->target->LeastTouchArea()))
            return {&object, widget->target};
        if (!widget->graphic || !widget->graphic->IsTouchedAt(*widget->rect, onScreen)) continue;
        for (const Object* o = &object; o; o = o->Parent())
            if (auto* target = FindActive<TouchTarget>(*o)) return {&object, target};
        return {&object, nullptr};
    }
    return {};
}
