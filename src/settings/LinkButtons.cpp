#include "settings/LinkButtons.h"

#include "core/texts/Texts.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Application.h"
#include "ui/elements/ITipOwner.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/TipController.h"

namespace {

struct NotOpenedHint : ITipOwner {
    const Rect& place;
    std::string text;
    NotOpenedHint(const Rect& place, std::string text) : place(place), text(std::move(text)) {}
    const Rect& SpawnPoint() const override { return place; }
    std::string Label() const override { return text; }
};

} // namespace

bool OpenLinkFrom(const Button& button, const std::string& address, const Application& application, Texts& texts) {
    if (application.OpenLink(address)) return true;
    const NotOpenedHint hint(*button.Owner().Find<Rect>(), texts.Get("LinkNotOpened"));
    button.Owner().FindAbove<TipController>()->ShowTip(hint, false, TipDirection::Up);
    return false;
}
