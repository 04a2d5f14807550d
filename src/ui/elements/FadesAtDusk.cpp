/*
 * Lowers its group's alpha with the hush over the park; at 1.35 it reaches 0 from about 0.74 on.
 */
#include "ui/elements/FadesAtDusk.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/world/particles/Dusk.h"

static const ContentKind<FadesAtDusk> fadesAtDuskKind;

void FadesAtDusk::OnSight() { Owner().Find<CanvasGroup>()->_alpha = std::max(1 - _fades * Dusk::HushOver(In()), 0.f); }
