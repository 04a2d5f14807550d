#include "core/texts/LargeNumberStaticData.h"

const std::array<ZerosCountAbbreviationData, 57> LargeNumberStaticData::Data = [] {
    constexpr int Letters = 26;
    const std::array<std::string, 5> first{"", "K", "M", "B", "T"};
    std::array<ZerosCountAbbreviationData, 57> data;
    for (int i = 0; i < static_cast<int>(data.size()); ++i) {
        const int pair = i - static_cast<int>(first.size());
        const std::string letters{static_cast<char>('a' + pair / Letters), static_cast<char>('a' + pair % Letters)};
        data[static_cast<std::size_t>(i)] = {3 * i, pair < 0 ? first[static_cast<std::size_t>(i)] : letters};
    }
    return data;
}();
