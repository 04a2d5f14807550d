#pragma once
#include <string>
#include <string_view>
#include <vector>

// The key of something that is saved. The feature that saves it declares it, and so lets it travel with the cloud copy:
//
//     namespace PrefKeys {
//     static const PrefKey<int> BallsTotalTaps{"DOS_TotalTaps"};
//     }
//
// The text stands in players' files: it stays as it is, odd spelling included.
template <class T>
class PrefKey {
public:
    explicit PrefKey(const char* text) : _text(text) { Declared().push_back(text); }
    operator std::string_view() const { return _text; }
    operator std::string() const { return _text; }

    static std::vector<const char*>& Declared() {
        static std::vector<const char*> all; // complete before main
        return all;
    }

private:
    const char* _text;
};
