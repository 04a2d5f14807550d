#pragma once
#include <string>

class MBoosters;
class Reward;

// While the booster for it works, gems that are won count twice. Whoever promises some says what will come.
double GemsDue(double amount, MBoosters& boosters);
std::string PromiseOf(const Reward& reward, MBoosters& boosters); // what stands beside its picture
