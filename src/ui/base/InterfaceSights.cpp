#include "ui/base/InterfaceSights.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"

static constexpr float Visible = 0.1f; // of its opacity

static std::string TextsOn(const Object& object) {
    std::string all;
    for (const Label* label : object.FindAllBelow<Label>()) {
        if (!label->IsActive() || label->Text().empty()) continue;
        if (!all.empty()) all += ' ';
        all += label->PlainText();
    }
    return all;
}

std::vector<Sight> InterfaceSights::Look() const {
    std::vector<Sight> sights;
    const std::vector<ShownWidget> shown = _interface.Shown();
    for (auto widget = shown.rbegin(); widget != shown.rend(); ++widget) {
        const Vec2 place = widget->rect->MiddleOnScreen();
        if (widget->alpha < Visible || !widget->clip.Contains(place)) continue;
        const Object& object = widget->rect->Owner();
        if (const auto* button = dynamic_cast<const Button*>(widget->target))
            sights.push_back({Sight::Kind::Button, &object, place, TextsOn(object), button->IsUsable()});
        else if (const auto* label = dynamic_cast<const Label*>(widget->graphic);
                 label && !label->Text().empty() && label->_tint.a >= Visible && !object.FindAbove<Button>())
            sights.push_back({Sight::Kind::Text, &object, place, label->PlainText()});
    }
    return sights;
}

const Object* InterfaceSights::TouchedAt(Vec2 place) const { return _interface.TouchedAt(place).object; }
