#pragma once
#include <cstdint>
#include <map>
#include <utility>

#include "sounds/maker/Recording.h"
#include "sounds/maker/Score.h"

// Plays from the tables. It uses only arithmetic that gives the same bits on every machine, so that the recordings can
// be made again anywhere.
class Band {
public:
    explicit Band(const Shapes& shapes) : _shapes(shapes) {}

    Recording Play(const Song& song); // what rings on at its end is heard at its beginning, so that it can go round
    Recording Play(const Effect& effect);

private:
    using Sound = std::vector<float>;
    const Sound& Note(const std::string& shape, int pitch);
    void Add(Recording& to, const Part& part, int pitch, double seconds, bool isExact);
    void PlayNotes(Recording& to, const Part& part, const Song& song, int firstBar, int bars);
    void PlayPattern(Recording& to, const Part& part, const Song& song, int firstBar,
                     const std::vector<std::string>& chords);
    double Loose(); // -1 to 1, as hands are

    const Shapes& _shapes;
    std::map<std::pair<std::string, int>, Sound> _notes;
    std::uint32_t _hands = 1;
};
