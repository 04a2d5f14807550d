#pragma once
#include <string>

#include "economy/boosters/BoosterConfig.h"
#include "engine/frame/Clock.h"
#include "engine/reactive/Reactive.h"

class CandyShopEvents;

struct BoosterJson { // as it is saved
    BoosterType Type = BoosterType::GemMultiplier;
    std::string EndTime = {};
    int Amount = 0;
    std::string UsedAt = {}; // the last one
};
BOOST_DESCRIBE_STRUCT(BoosterJson, (), (Type, EndTime, Amount, UsedAt))

// The boosters of one kind: how many the player has, and how long the one in use still works.
class BoosterBase {
public:
    Signal<> StateChanged;       // more or fewer, used, or over
    Reactive<bool> HasUse{true}; // now; else it keeps

    BoosterBase(const BoosterConfig& config, const BoosterJson& saved, const Clock& clock,
                CandyShopEvents& candyShopEvents);

    BoosterType Type() const { return _type; }
    const BoosterConfig& Config() const { return _config; }
    int Amount() const { return _amount; }
    float Duration() const; // seconds that it still works; -1: it doesn't
    bool Active() const { return Duration() > 0; }

    void AddBoosters(int amount); // below 0: takes some away
    void Activate();              // uses one, for whoever saw that there is one; it makes a running one work longer
    void EndWhenOver();           // each step
    BoosterJson GetData() const;
    void SetData(const BoosterJson& saved); // tells nobody

private:
    const BoosterConfig& _config;
    const Clock& _clock;
    CandyShopEvents& _candyShopEvents;
    BoosterType _type;
    int _amount = 0;
    Instant _endTime; // by the device's clock; the beginning of time while none works
    Instant _usedAt;
    bool _isRunning = false;
};
