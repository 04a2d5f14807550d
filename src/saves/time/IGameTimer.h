#pragma once

// Counts the seconds of play of all sessions.
struct IGameTimer {
    virtual ~IGameTimer() = default;
    virtual void OnAwake() = 0;
    virtual float GetGameTime() const = 0;
    virtual void OnApplicationFocus(bool hasFocus) = 0;
    virtual void OnApplicationPause(bool pauseStatus) = 0;
};
