#pragma once
class Game;

// Notes when the running park has something new. A sum tells: it grows with each such thing, and only then.
class NewsWatch {
public:
    using Sum = double (*)(Game& game);
    static double Seen(Game& game); // rides and their places, zones, guests, helpers, and how fast all are
    static double Done(Game& game); // rides and their places, zones, stars and finished quests

    NewsWatch(Game& game, Sum sum);
    bool Look();                                    // true: there is something since the last look
    double LongestWait() const { return _longest; } // seconds

private:
    Game& _game;
    const Sum _sum;
    double _known, _last, _longest = 0; // the sum; seconds
};
