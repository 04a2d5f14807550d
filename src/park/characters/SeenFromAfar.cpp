/*
 * Sets once, on waking, how much larger the figures here and below are drawn.
 */
#include "park/characters/SeenFromAfar.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Figure.h"

static const ContentKind<SeenFromAfar> seenFromAfarKind;

void SeenFromAfar::Wake() {
    for (Figure* figure : Owner().FindAllBelow<Figure>()) figure->grown = _size;
}
