#pragma once
#include "engine/scene/Component.h"

// The page of the sets, as the other pages know it.
class OutfitSetsPage : public Component {
public:
    virtual void Init() = 0;
    virtual bool ContainsUncollectedSet() const = 0; // some reward can be claimed
};
