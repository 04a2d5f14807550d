#include "park/characters/Wardrobe.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Figure.h"

static const ContentKind<Wardrobe> wardrobeKind;

void Wardrobe::Wake() {
    auto* figure = Owner().FindBelow<Figure>();
    if (!figure) return;
    figure->_size *= _size;
    for (auto* choices : {&_complexions, &_clothes}) {
        if (!choices->empty())
            for (const auto& [name, color] : _needs->random.Pick("Wardrobe", *choices)) figure->Dye(name, color);
        *choices = {}; // a park has hundreds of guests, and nobody chooses again
    }
}
