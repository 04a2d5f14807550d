#pragma once
#include "saves/PrefKey.h"
#include "tutorials/street/StreetTutorial.h"

// The first pitch: an idea on the desk, and the button.
class BossFightTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;

private:
    static inline const PrefKey<int> EndedKey{"BossFightTutorial_IsEnded"};
    std::string_view Key() const override { return EndedKey; }
    Task<> Teach() override;
};
