/*
 * Turns the widgets that are shown into a list of buttons and texts, sorted for reading. Look
 * walks them from front to back, drops what is faint or clipped, and joins the texts on a button
 * into that button's entry. SortEachWindow then orders the entries by window and by place.
 */
#include "ui/base/InterfaceSights.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "ui/base/Window.h"

static constexpr float Visible = 0.1f; // of its opacity

static std::string TextsOn(const Object& object) {
    std::string all;
    for (const Label* label : object.FindAllBelow<Label>()) {
        const auto* group = label->Owner().FindAbove<CanvasGroup>();
        // Only the nearest group above the label counts here, not groups further up.
        if (!label->IsActive() || label->Text().empty() || (group && group->_alpha < Visible)) continue;
        if (!all.empty()) all += ' ';
        all += label->PlainText();
    }
    return all;
}

// Whose texts are told with it.
static bool IsOnButton(const Object& object) {
    const Button* button = object.FindAbove<Button>();
    return button && button->IsEnabled();
}

// As one reads: line by line.
static void SortEachWindow(std::vector<Sight>& sights) {
    std::vector<const Window*> windows; // the front one first
    std::map<const Object*, std::ptrdiff_t> depth;
    for (const Sight& sight : sights) {
        const Window* window = sight.object->FindAbove<Window>();
        auto known = std::ranges::find(windows, window);
        // A window's index is its rank, and as new ones go to the end, earlier ranks hold. Widgets
        // under no window share the null entry.
        if (known == windows.end()) known = windows.insert(known, window);
        depth[sight.object] = known - windows.begin();
    }
    std::ranges::sort(sights, {}, [&](const Sight& sight) {
        // Rounding puts heights that differ by a fraction on one line: 700.4 and 699.8 both count
        // as 700, and then the left one comes first. The minus puts higher places first.
        return std::tuple(depth[sight.object], -std::round(sight.place.y), sight.place.x);
    });
}

std::vector<Sight> InterfaceSights::Look() const {
    std::vector<Sight> sights;
    const std::vector<ShownWidget> shown = _interface.Shown();
    for (auto widget = shown.rbegin(); widget != shown.rend(); ++widget) {
        const Vec2 place = widget->rect->MiddleOnScreen();
        if (widget->alpha < Visible || !widget->clip.Contains(place)) continue;
        const Object& object = widget->rect->Owner();
        // A button that can't be used now is still listed, with that flag false.
        if (const auto* button = dynamic_cast<const Button*>(widget->target); button && widget->takesTouches)
            sights.push_back({Sight::Kind::Button, &object, place, TextsOn(object), button->IsUsable()});
        else if (const auto* label = dynamic_cast<const Label*>(widget->graphic);
                 label && !label->Text().empty() && label->_tint.a >= Visible && !IsOnButton(object))
            sights.push_back({Sight::Kind::Text, &object, place, label->PlainText()});
    }
    SortEachWindow(sights);
    return sights;
}

const Object* InterfaceSights::TouchedAt(Vec2 place) const { return _interface.TouchedAt(place).object; }
