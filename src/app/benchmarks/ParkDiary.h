#pragma once
#include <map>
#include <ostream>
#include <string>

#include "config/stations/StationType.h"
#include "engine/reactive/Subscription.h"

class Game;

// Tells every ten minutes which rides earned which share of the running park's income, and what was new.
class ParkDiary {
public:
    ParkDiary(Game& game, std::ostream& story);
    void Look();
    void Tell(); // of the minutes since the last ten were told

private:
    using Things = std::map<std::string, double>; // how many or how fast, by name

    Things WhatIsThere() const;

    Game& _game;
    std::ostream& _story;
    double _began;
    int _chaptersTold = 0; // ten minutes each
    std::map<StationType, double> _earned;
    Things _known;
    std::string _news;
    Subscriptions _watching;
};
