#pragma once
#include "engine/reactive/Signal.h"

// The social platform's SDK, which learns from players that come to the game by it.
class ISocialSdk {
public:
    virtual ~ISocialSdk() = default;
    virtual bool IsInitialized() const = 0;
    virtual void Initialize() = 0;
    Signal<> InitializeEnded; // well or not
    Signal<bool> GameShown;   // false: it covers the game with a page of its own
    virtual void ActivateApp() = 0;
    virtual void SetAutoLogAppEvents(bool on) = 0;
};
