#include "progression/zones/Paleness.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"

static const ContentKind<Paleness> palenessKind;

void Paleness::Change(float strength) {
    _strength = strength;
    if (IsActive()) Mute(strength);
}

std::vector<Model*> Paleness::Models() const {
    std::vector<Model*> models;
    if (_models) models = _models->FindAllBelow<Model>();
    std::erase_if(models, [this](const Model* model) { return &model->Owner() == &Owner(); });
    return models;
}

void Paleness::Mute(float paleness) const {
    for (Model* model : Models()) model->finish.muted = paleness;
}
