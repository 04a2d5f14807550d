#pragma once
#include <string>
#include <string_view>

#include "analytics/events/EventParameter.h"
#include "engine/frame/Clock.h"

// Writes values one after the other in the MessagePack format.
class MessagePackWriter {
public:
    std::string bytes;

    void Nil() { bytes += '\xc0'; }
    void Boolean(bool value) { bytes += value ? '\xc3' : '\xc2'; }
    void Integer(std::int64_t value); // as short as it can be
    void Array(std::size_t count);    // its elements follow
    void Text(std::string_view text);
    void Binary(std::string_view data);
    void LongBinary(std::string_view data); // with a length of four bytes, however short
    void Extension(std::int8_t type, std::string_view data);
    void Time(Instant time);
    void Value(const EventValue& value); // in the full width of its type

private:
    template <class T>
    void Number(T value); // highest byte first
    template <class T>
    void Fixed(unsigned char code, T value);
    void Header(std::size_t count, unsigned char shortCode, std::size_t shortBelow, unsigned char code8,
                unsigned char code16);
};
