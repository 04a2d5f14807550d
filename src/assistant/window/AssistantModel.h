#pragma once
#include <optional>
#include <string>

#include "assistant/candidates/AssistantOutfit.h"
#include "engine/scene/Component.h"

// Shows a candidate as a figure, beside a diorama that has him.
class AssistantModel : public Component {
public:
    std::string _figure; // in the diorama

    void Show(const AssistantOutfit& outfit);
    void Pose(OutfitBodyPart bodyPart) const; // shows off that piece
    void Update() override { Dress(); }

private:
    void Dress();
    std::optional<AssistantOutfit> _toWear; // as soon as he is there
};
BOOST_DESCRIBE_STRUCT(AssistantModel, (), (_figure))
