#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

// Where a character speaks.
class DialogueInfo : public BaseInfo<DialogueInfo> {
public:
    Ref<Object> DialoguePoint; // over its head
};
BOOST_DESCRIBE_STRUCT(DialogueInfo, (), (DialoguePoint))
