#pragma once
#include <map>
#include <string>

class Game;
class Quest;

// Notes what a player has to look forward to: how many minutes of income the first ride of each zone costs as the zone
// opens, and how long the main screen asked for the same quest.
class AimWatch {
public:
    struct Wait {
        std::string quest; // what it asked for
        double minutes = 0;
    };

    explicit AimWatch(Game& game);
    void Look(double incomePerSecond);
    const std::map<std::string, double>& Prices() const { return _prices; } // minutes of income, by "3: Sunbeds"
    const Wait& OldestQuest() const { return _oldest; }                     // until all rides were at the top

private:
    void NotePrices(double incomePerSecond);
    void NoteQuest();

    Game& _game;
    std::map<std::string, double> _prices;
    const Quest* _shown = nullptr;
    double _shownSince = 0; // seconds
    Wait _oldest;
    int _zone;
};
