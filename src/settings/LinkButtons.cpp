#include "settings/LinkButtons.h"

#include "core/texts/Texts.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Application.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/ITipOwner.h"
#include "ui/elements/TipController.h"

namespace {

struct Hint : ITipOwner {
    const Rect& place;
    std::string text;
    Hint(const Rect& place, std::string text) : place(place), text(std::move(text)) {}
    const Rect& SpawnPoint() const override { return place; }
    std::string Label() const override { return text; }
};

} // namespace

void SayOver(const Rect& place, std::string words) {
    place.Owner().FindAbove<TipController>()->ShowTip(Hint(place, std::move(words)), false, TipDirection::Up);
}

bool OpenLinkFrom(const Button& button, const std::string& address, const Application& application, Texts& texts) {
    if (application.OpenLink(address)) return true;
    SayOver(*button.Owner().Find<Rect>(), texts.Get("LinkNotOpened"));
    return false;
}
