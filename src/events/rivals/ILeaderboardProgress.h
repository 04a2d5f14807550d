#pragma once

// How the player stands in an event, for its ranking.
class ILeaderboardProgress {
public:
    virtual ~ILeaderboardProgress() = default;
    virtual double GetPassingTime() const = 0; // seconds that all of it took; 0 while something is left
    virtual double GetElapsedTime() const = 0; // seconds since they began
    virtual float GetPassingPercent() const = 0;
};
