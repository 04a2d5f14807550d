/*
 * Adds WalkableInfo to the kinds that the caller passes in.
 */
#include "core/GameKinds.h"
#include "engine/content/Templates.h"
#include "park/characters/WalkableInfo.h"

void AddCharacterKinds(Kinds& kinds) { kinds.Kind<WalkableInfo>(); }
