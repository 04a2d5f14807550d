#include "park/tanning/Suntan.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Figure.h"

static const ContentKind<Suntan> suntanKind;

static constexpr const char* Skin = "skin";

void Suntan::Take(Color tan) {
    auto* figure = Owner().FindBelow<Figure>();
    if (_pale || !figure || !figure->_colors.contains(Skin)) return;
    _pale = figure->_colors.at(Skin);
    figure->Dye(Skin, *_pale * tan);
}

void Suntan::PoolReset() {
    if (_pale) Owner().FindBelow<Figure>()->Dye(Skin, *_pale);
    _pale.reset();
}
