#pragma once
#include "tutorials/street/StreetTutorial.h"

// An idea that was found often enough gets a star.
class MetaCardStarUpgradingTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;

private:
    const char* Key() const override { return "MetaCardStarUpgradingTutorial"; }
    Task<> Teach() override;
    Task<> TeachStar();
};
