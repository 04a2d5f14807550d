#pragma once
#include <cmath>

// Cut towards zero at a power of ten: -2 keeps two decimals, 1 keeps tens. Large amounts aren't exact: 800ac that is
// less by its last bit stays 800ac.
inline double Truncate(double value, int digits) {
    static constexpr double NextToNothing = 1e-14;
    const double unit = std::pow(10., digits);
    return unit * std::trunc(value / unit * (1 + NextToNothing));
}
