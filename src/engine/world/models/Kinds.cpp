#include "engine/content/Templates.h"
#include "engine/world/models/Model.h"

void AddModelKinds(Kinds& kinds);
void AddModelKinds(Kinds& kinds) { kinds.Kind<Model>(); }
