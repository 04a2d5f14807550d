#pragma once
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <list>

#include "saves/PrefKey.h"

// A key for each value of an enumeration, or of several: "CB_Visit_Reddit". A new value brings its key along.
//
//     static const PrefKeysOfEach<int, CommunityType> Visited{"CB_Visit"};
//     prefs.SetInt(Visited(CommunityType::Reddit), 1);
template <class T, class... Terms>
class PrefKeysOfEach {
public:
    explicit PrefKeysOfEach(const char* start) : _start(start) { Declare<Terms...>(start); }
    std::string operator()(Terms... terms) const {
        return (_start + ... + (std::string("_") + boost::describe::enum_to_string(terms, "")));
    }

private:
    template <class First, class... Others>
    void Declare(const std::string& start) {
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<First>>([&](auto term) {
            const std::string text = start + '_' + term.name;
            if constexpr (sizeof...(Others) == 0)
                PrefKey<T>::Declared().push_back(_declared.emplace_back(text).c_str());
            else
                Declare<Others...>(text);
        });
    }

    std::string _start;
    std::list<std::string> _declared; // at places that stay
};
