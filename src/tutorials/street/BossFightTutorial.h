#pragma once
#include "tutorials/street/StreetTutorial.h"

// The first pitch: an idea on the desk, and the button.
class BossFightTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;

private:
    const char* Key() const override { return "BossFightTutorial_IsEnded"; }
    Task<> Teach() override;
};
