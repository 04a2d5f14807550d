#include "engine/content/Templates.h"
#include "engine/world/models/Figure.h"

void AddModelKinds(Kinds& kinds);
void AddModelKinds(Kinds& kinds) {
    kinds.Kind<Model>();
    kinds.Kind<Figure>();
}
