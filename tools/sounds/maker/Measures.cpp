/*
 * Measures a recording by filtering its sides and adding up squared samples. Power and
 * LoudestMoment share a path: weighed slices are averaged into overlapping blocks, then Power
 * takes a gated mean of them and LoudestMoment the highest. Both give linear powers, which
 * Loudness turns into decibels.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "sounds/maker/Recording.h"

void Recording::Scale(float by) {
    for (auto& side : sides)
        for (float& sample : side) sample *= by;
}

namespace {
struct Filter { // a biquad
    double b0, b1, b2, a1, a2;
    double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    double Next(double x) {
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = std::exchange(x1, x);
        y2 = std::exchange(y1, y);
        return y;
    }
};

// The power of each slice of so many samples, both sides together, as the ear weighs it.
std::vector<double> WeighedSlices(const Recording& recording, std::size_t slice) {
    // The extra slice takes the samples left over. It too is divided by the full slice, so a short
    // rest counts as quieter. Length looks at the first side alone, so the second mustn't be
    // longer.
    std::vector<double> powers(recording.Length() / slice + 1);
    for (const auto& side : recording.sides) {
        Filter head{1.5308412300503478, -2.6509799951547297, 1.1690790799215869, -1.6636551132560204,
                    0.7125954280732254};
        Filter lows{1, -2, 1, -1.9891696736297957, 0.9891990357870394};
        for (std::size_t i = 0; i < side.size(); ++i) {
            const double heard = lows.Next(head.Next(static_cast<double>(side[i])));
            powers[i / slice] += heard * heard / static_cast<double>(slice);
        }
    }
    return powers;
}

// Blocks start one slice apart and so overlap: 11 slices in blocks of 4 give 8. Fewer slices than
// size give none.
std::vector<double> Blocks(const std::vector<double>& slices, std::size_t size) {
    std::vector<double> blocks;
    for (std::size_t i = 0; i + size <= slices.size(); ++i) {
        double sum = 0;
        for (std::size_t k = 0; k < size; ++k) sum += slices[i + k];
        blocks.push_back(sum / static_cast<double>(size));
    }
    return blocks;
}

double MeanAbove(const std::vector<double>& blocks, double least) {
    double sum = 0;
    int count = 0;
    for (const double power : blocks) {
        if (power < least) continue;
        sum += power;
        ++count;
    }
    return count ? sum / count : 0;
}
} // namespace

double Power(const Recording& recording) {
    // Blocks of 400 ms, one every 100 ms, are averaged twice: powers of 0.01, 0.01 and 0.0002 have
    // a mean of 0.0067, a tenth of that drops the third, and the result is 0.01.
    const std::vector<double> blocks = Blocks(WeighedSlices(recording, Recording::Rate / 10), 4);
    static constexpr double Silence = 1.17e-7; // -70 LUFS
    return MeanAbove(blocks, MeanAbove(blocks, Silence) / 10);
}

double Loudness(double power) { return 10 * std::log10(power) - 0.691; }

double LoudestMoment(const Recording& recording) {
    // Blocks of 50 ms, one every 10 ms. There must be at least one, which takes 1764 samples.
    return std::ranges::max(Blocks(WeighedSlices(recording, Recording::Rate / 100), 5));
}

float Peak(const Recording& recording) {
    float peak = 0;
    for (const auto& side : recording.sides)
        for (const float sample : side) peak = std::max(peak, std::abs(sample));
    return peak;
}

double ShareAbove(const Recording& recording, int frequency) {
    const double k = std::tan(M_PI * frequency / Recording::Rate), norm = 1 / (1 + M_SQRT2 * k + k * k);
    const Filter highPass{norm, -2 * norm, norm, 2 * (k * k - 1) * norm, (1 - M_SQRT2 * k + k * k) * norm};
    double above = 0, all = 0;
    for (const auto& side : recording.sides) {
        // Fresh copies, so that one side's past doesn't run into the other. Two in a row cut twice
        // as steeply.
        Filter first = highPass, second = highPass;
        for (const float sample : side) {
            const double high = second.Next(first.Next(static_cast<double>(sample)));
            above += high * high;
            all += static_cast<double>(sample) * static_cast<double>(sample);
        }
    }
    return all > 0 ? above / all : 0;
}
