#pragma once
#include "tutorials/street/StreetTutorial.h"

class MetaCardUI;

// Sand dollars make an idea grow. After that it can help in the park.
class MetaInventoryTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;

private:
    const char* Key() const override { return "MetaInventoryTutorial_IsEnded"; }
    void Prepare() override;
    Task<> Teach() override;
    Task<> TeachThere();
    Task<> TeachLevels(const MetaCardUI& growing);
};
