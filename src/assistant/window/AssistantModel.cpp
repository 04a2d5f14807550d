/*
 * Dresses the figure in the diorama as soon as it can be found: Show keeps a copy of the outfit
 * and tries at once, and Update tries again until it succeeds.
 */
#include "assistant/window/AssistantModel.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/widgets/Diorama.h"

static const ContentKind<AssistantModel> assistantModelKind;

void AssistantModel::Show(const AssistantOutfit& outfit) {
    _toWear = outfit;
    Owner().SetActive(true);
    Dress();
}

void AssistantModel::Dress() {
    Object* figure = _toWear ? Owner().Find<Diorama>()->FindPath(_figure) : nullptr;
    if (!figure) return;
    // Emptied as it is used, so each Show dresses and waves once.
    std::exchange(_toWear, std::nullopt)->Dress(*figure);
    figure->Find<Animator>()->SetTrigger("Waving");
}

void AssistantModel::Pose(OutfitBodyPart bodyPart) const {
    if (Object* figure = Owner().Find<Diorama>()->FindPath(_figure))
        figure->Find<Animator>()->SetTrigger(boost::describe::enum_to_string(bodyPart, ""));
}
