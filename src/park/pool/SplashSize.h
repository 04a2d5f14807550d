#pragma once
#include "engine/world/models/Figure.h"

// How large a splash somebody makes, as a share of a grown-up's: children a small one, big guests a huge one.
inline float SplashSize(const Figure& bather) { return bather._size * bather._size; }
