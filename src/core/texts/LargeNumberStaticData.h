#pragma once
#include <array>
#include <string>

struct ZerosCountAbbreviationData {
    int ZerosCount; // the power of ten it stands for
    std::string Abbreviation;
};

// The letters behind big numbers: K, M, B, T, then aa to az and ba to bz, a thousand times more each.
struct LargeNumberStaticData {
    static const std::array<ZerosCountAbbreviationData, 57> Data;
};
