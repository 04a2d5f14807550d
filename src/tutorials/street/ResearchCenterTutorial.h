#pragma once
#include "saves/PrefKey.h"
#include "tutorials/street/StreetTutorial.h"

// What the first Big Fish gave is good for: a book becomes an idea.
class ResearchCenterTutorial : public StreetTutorial {
public:
    static inline const PrefKey<int> EndedKey{"ResearchCenterTutorial_IsEnded"};
    static inline const PrefKey<int> BoxOpenedKey{"TutorialMetaLootBox_Opened"}; // from the first visit on

    using StreetTutorial::StreetTutorial;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    std::string_view Key() const override { return EndedKey; }
    CityObjectData* Opens() const override;
    Task<> Teach() override;
};
