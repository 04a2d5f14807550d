/*
 * Switches the physics body of a sweet, so that it can leave the heap.
 */
#include "candyshop/machine/CandyItem.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/physics/Body.h"

static const ContentKind<CandyItem> candyItemKind;

void CandyItem::SwitchCollider(bool active) { Owner().Find<Body>()->SetEnabled(active); }
