#include "progression/zones/Paleness.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"

static const ContentKind<Paleness> palenessKind;

void Paleness::Change(float strength) {
    _strength = strength;
    if (IsActive()) Mute(strength);
}

void Paleness::Mute(float paleness) const {
    if (!_models) return;
    for (Model* model : _models->FindAllBelow<Model>())
        if (&model->Owner() != &Owner()) model->finish.muted = paleness;
}
