#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/reactive/Reactive.h"
#include "rewards/Reward.h"

class MBoosters;

// How many gems come: those that are won count twice while the booster for it works. Whoever writes a sum that is still
// to come follows it here, so that it is what a tap brings:
//
//     _openedDisposable.Add(_needs->gemPromise.Follow(reward, [this](const std::string& amount) { ... }));
//
// What stood on a button as it was tapped is the least that its answer brings, however late an ad or the store gives
// it: whoever asks them notes Times() at the tap, and pays while a Kept lives.
class GemPromise {
public:
    void Construct(MBoosters& boosters);
    static constexpr auto Inject = &GemPromise::Construct;

    const Reactive<int>& Times() const { return _times; } // that each gem counts
    // Tells what to write beside its picture: at once, and anew as gems begin or cease to count twice.
    using Described = std::string (Reward::*)() const;
    Subscription Follow(const Reward& reward, std::function<void(const std::string&)> show,
                        Described as = &Reward::Description) const;
    std::unique_ptr<Reward> AsPaidNow(const Reward& reward) const; // as much of it as comes
    double Credited(double gems) const;                            // for so many that are given

    class Kept {
    public:
        Kept(GemPromise& promise, int times);
        Kept(const Kept&) = delete;
        ~Kept() { _promise._leastTimes = _leastBefore; }

    private:
        GemPromise& _promise;
        int _leastBefore;
    };

private:
    Reactive<int> _times{1};
    int _leastTimes = 1; // for gems that are given just now
    Subscriptions _lifetime;
};
