#pragma once
#include <string>

class GameConfig;
class PrefsManager;
class Texts;

// What stands on an idea or a place that opens with a later park, counted from 1: "Park 3". Once all parks are done
// they begin anew: then "After park 5", and for who is in that round already the park's name.
std::string DescribeOpeningPark(Texts& texts, const GameConfig& game, const PrefsManager& prefs, int park);
