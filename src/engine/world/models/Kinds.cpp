/*
 * Registers models, figures and idle motion as kinds of content; Model is known through Figure.h.
 */
#include "engine/content/EngineKinds.h"
#include "engine/content/Templates.h"
#include "engine/motion/BezierPath.h"
#include "engine/world/models/Figure.h"
#include "engine/world/models/IdleMotion.h"

void AddModelKinds(Kinds& kinds) {
    kinds.Kind<Model>();
    kinds.Kind<Figure>();
    kinds.Kind<IdleMotion>();
}
