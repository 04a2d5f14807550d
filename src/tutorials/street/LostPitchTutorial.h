#pragma once
#include "tutorials/street/StreetTutorial.h"

// Whoever didn't convince a Big Fish stands before his door again. While an idea can grow, this leads to the Deck.
class LostPitchTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;
    bool IsNotEnded() const override { return true; }

private:
    std::string_view Key() const override { return "LostPitchTutorial"; }
    Task<> Teach() override;
    Task<> LeadToDeck();
};
