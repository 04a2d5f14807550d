#pragma once
#include <boost/describe/enum_to_string.hpp>
#include <string>
#include <string_view>
#include <type_traits>

// A text of an event, for the length of a call. A value of an enumeration is told by its name.
struct EventText {
    std::string_view text;

    EventText(std::string_view t) : text(t) {}
    EventText(const char* t) : text(t) {}
    EventText(const std::string& t) : text(t) {}
    template <class Term>
    requires std::is_enum_v<Term> EventText(Term value) : text(boost::describe::enum_to_string(value, "")) {}

    operator std::string() const { return std::string(text); }
};
