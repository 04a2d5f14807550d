#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

class DialogueBubble;

// Where a character speaks, and what it says now.
class DialogueInfo : public BaseInfo<DialogueInfo> {
public:
    Object* DialoguePoint = nullptr; // over its head
    Ref<DialogueBubble> CurrentDialogue;
};
BOOST_DESCRIBE_STRUCT(DialogueInfo, (), (DialoguePoint))
