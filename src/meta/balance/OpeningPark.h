#pragma once
#include <string>

class Texts;

// What stands on an idea or a place that opens with a later park, counted from 1: "Park 3", and "After park 5" for one that
// comes again.
std::string DescribeOpeningPark(Texts& texts, int park);
