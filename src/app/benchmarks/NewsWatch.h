#pragma once
class Game;

// Notes when the running park has something new. A sum tells: it grows with each such thing, and only then.
class NewsWatch {
public:
    using Sum = double (*)(Game& game);
    static double Seen(Game& game); // rides and their places, zones, guests, helpers, and how fast all are
    static double Done(Game& game); // rides and their places, zones, stars and finished quests

    NewsWatch(Game& game, Sum sum);
    bool Look();                                        // true: there is something since the last look
    double LongestWait() const { return _longestWait; } // seconds

private:
    Game& _game;
    const Sum _sum;
    double _knownSum, _lastNews, _longestWait = 0; // the last two in seconds
};
