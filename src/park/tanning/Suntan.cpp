/*
 * Dyes a visitor's skin with a tan once, and gives it back its pale colour when the pool resets
 * it.
 */
#include "park/tanning/Suntan.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Figure.h"

static const ContentKind<Suntan> suntanKind;

static constexpr const char* Skin = "skin";

void Suntan::Take(Color tan) {
    auto* figure = Owner().FindBelow<Figure>();
    // A stored pale skin means a tan is there already, so a second stay does not darken it
    // further.
    if (_paleSkin || !figure || !figure->_colors.contains(Skin)) return;
    _paleSkin = figure->_colors.at(Skin);
    figure->Dye(Skin, *_paleSkin * tan);
}

void Suntan::PoolReset() {
    // Relies on the Figure that Take found; without a tan it is not looked for.
    if (_paleSkin) Owner().FindBelow<Figure>()->Dye(Skin, *_paleSkin);
    _paleSkin.reset();
}
