/*
 * Sets the paleness of the models below _models, leaving out its owner's.
 */
#include "view/zones/Paleness.h"

#include "engine/world/models/Model.h"

void Paleness::Mute(float paleness) const {
    if (!_models) return;
    for (Model* model : _models->FindAllBelow<Model>())
        if (&model->Owner() != &Owner()) model->finish.muted = paleness;
}
