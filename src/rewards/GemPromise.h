#pragma once
#include <functional>
#include <string>

#include "engine/reactive/Subscription.h"

class MBoosters;
class Reward;

// While the booster for it works, gems that are won count twice. Whoever promises some says what will come.
double GemsDue(double amount, MBoosters& boosters);
std::string PromiseOf(const Reward& reward, MBoosters& boosters); // what stands beside its picture
// The same for what stays on the screen: it tells anew as gems begin or cease to count twice.
Subscription FollowPromise(const Reward& reward, MBoosters& boosters, std::function<void(const std::string&)> show);
