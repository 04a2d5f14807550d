#pragma once
#include "saves/PrefKey.h"
#include "tutorials/street/StreetTutorial.h"

class MetaCardUI;

// Sand dollars make an idea grow. After that it can help in the park.
class MetaInventoryTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;
    void Subscribe() override;

private:
    static inline const PrefKey<int> EndedKey{"MetaInventoryTutorial_IsEnded"};
    std::string_view Key() const override { return EndedKey; }
    CityObjectData* Opens() const override;
    Task<> Teach() override;
    Task<> TeachThere();
    Task<> TeachLevels(const MetaCardUI& growing);
    void AllowIdleAds();

    Subscriptions _withoutIdleAds; // the visits until he knows the deck
};
