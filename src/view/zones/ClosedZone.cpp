/*
 * Sets the paleness of the models below _zone, leaving out its owner's.
 */
#include "view/zones/ClosedZone.h"

#include "engine/world/models/Model.h"

void ClosedZone::Mute(float paleness) const {
    if (!_zone) return;
    for (Model* model : _zone->FindAllBelow<Model>())
        if (&model->Owner() != &Owner()) model->finish.muted = paleness;
}
