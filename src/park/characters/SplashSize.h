#pragma once
#include <cmath>

#include "engine/world/models/Figure.h"

// How large a splash somebody makes, as a share of a grown-up's: children a small one, big guests a huge one.
inline float SplashSize(const Figure& bather) { return std::pow(bather._size, 1.5f); }
