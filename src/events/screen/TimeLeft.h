#pragma once
#include <string>

#include "engine/reactive/Subscription.h"
#include "events/periods/EventPeriod.h"

class IEventTimer;
class Label;
class Texts;

bool BeginsInAMoment(const IEventTimer& timer); // within two minutes

// Shows how long an event stays in that state: two units, red in the last hour of the event itself, and 0 as soon as
// the state is another one.
Subscription FollowTimeLeft(Label& label, const IEventTimer& timer, ChallengeEventState state);
// While it takes place, in the words of a term: "Ends in: 2d 5h".
Subscription FollowTimeLeft(Label& label, const IEventTimer& timer, Texts& texts, std::string term, int units = 2);
