#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

using RemoteValue = std::variant<bool, int, double, std::string>;

// All that are declared, each with a value of its type. Complete before main.
inline std::vector<std::pair<std::string, RemoteValue>>& DeclaredRemoteKeys() {
    static std::vector<std::pair<std::string, RemoteValue>> all;
    return all;
}

// The key of a remote value: a feature switch, a number that tunes it, or a record kept as text. The feature that reads
// it declares it, and so makes it known; assets/config/Remote.json must have a value of that type for it:
//
//     namespace RemoteKeys {
//     static const RemoteKey<bool> UseMeta{"use_meta"};
//     }
//
// Those that several features read stand in RemoteKeys.h.
template <class T>
class RemoteKey {
public:
    explicit RemoteKey(const char* text) : _text(text) { DeclaredRemoteKeys().emplace_back(text, T{}); }
    static RemoteKey Named(std::string_view text) { return RemoteKey(text, false); } // by content, which may be wrong

    operator std::string_view() const { return _text; }

private:
    RemoteKey(std::string_view text, bool) : _text(text) {}
    std::string_view _text;
};
