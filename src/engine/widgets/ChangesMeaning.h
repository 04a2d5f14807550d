#pragma once
#include <functional>

#include "engine/scene/Component.h"

// On a button that does another thing at times: which one now. A quick second tap does only what the first one did.
class ChangesMeaning final : public Component {
public:
    std::function<int()> now;

    static ChangesMeaning& Of(const Component& button);
    static int Now(const Component& button); // 0: it has only one meaning, or its first
};
