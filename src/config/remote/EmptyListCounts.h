#pragma once
#include <string_view>
#include <vector>

// Lets the studio set a list of none: "[]" is otherwise taken for what is left of a text that went missing on the way.
//
//     static const EmptyListCounts mayBeNone{RemoteKeys::ShopGemsForAd};
class EmptyListCounts {
public:
    explicit EmptyListCounts(std::string_view key) { Keys().push_back(key); }

    static std::vector<std::string_view>& Keys() {
        static std::vector<std::string_view> all; // complete before main
        return all;
    }
};
