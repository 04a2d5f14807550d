#pragma once
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "engine/reactive/Signal.h"
#include "rewards/RewardReceivers.h"

class Object;

// What a reward hands over.
struct RewardGrant {
    double amount = 0;
    std::string source = {};     // of the reward, as reports name it
    std::string sourceType = {}; // where it was given; empty: nobody said
    int challengeNumber = -1;    // of the running challenge event; -1: none
};

// The event bus of rewards. They credit nothing themselves: they tell here, and whoever listens in the scene in front
// credits.
struct RewardEvents {
    struct Kind {
        Signal<RewardGrant, const Object*> EventRewardApplied; // its icons fly from that widget
        Signal<RewardGrant> EventRewardAppliedImmediate;
    };
    Kind Money, Gems, Tickets;
    mutable RewardReceivers Receivers;

    // Those of a reward that came with a feature: a struct of signals, declared beside that reward.
    template <class Events>
    const Events& Of() const {
        std::shared_ptr<void>& made = _ofFeatures[typeid(Events)];
        if (!made) made = std::make_shared<Events>();
        return *static_cast<const Events*>(made.get());
    }

private:
    mutable std::map<std::type_index, std::shared_ptr<void>> _ofFeatures;
};
