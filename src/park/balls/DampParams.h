#pragma once
#include <boost/describe.hpp>
#include <vector>

// How something swings back to its rest: from 0 to 1, beyond it and back, ever less.
struct DampParams {
    int _amountOfWaves = 3;
    int _precision = 60; // points of the curve

    void Create(); // once, before it is evaluated
    float Evaluate(float t) const;

private:
    std::vector<float> _points;
};
BOOST_DESCRIBE_STRUCT(DampParams, (), (_amountOfWaves, _precision))
