#pragma once
#include "tutorials/street/StreetTutorial.h"

// What the first Big Fish gave is good for: a book becomes an idea.
class ResearchCenterTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;

private:
    const char* Key() const override { return "ResearchCenterTutorial_IsEnded"; }
    void Prepare() override;
    Task<> Teach() override;
};
