#pragma once
#include "tutorials/street/StreetTutorial.h"

// Sand dollars make an idea grow. After that it can help in the park.
class MetaInventoryTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;

private:
    const char* Key() const override { return "MetaInventoryTutorial_IsEnded"; }
    void Prepare() override;
    Task<> Teach() override;
    Task<> TeachLevels();
};
