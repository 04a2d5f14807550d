#pragma once
#include <string>

#include "render/Picture.h"

// A guest at a station, from leaving the line on: twelve pictures in one, to see that nobody floats, slides over the
// ground or looks the wrong way.
Picture DrawServiceStrip(const std::string& building, double secondsApart, double from = 0);
