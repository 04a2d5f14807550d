#pragma once
#include <array>

#include "analytics/events/EventQueue.h"
#include "analytics/events/EventText.h"

inline EventValue ValueOfEvent(const EventText& text) { return std::string(text.text); }
inline EventValue ValueOfEvent(bool value) { return value ? "True" : "False"; } // the services know no others
inline EventValue ValueOfEvent(std::int32_t value) { return value; }
inline EventValue ValueOfEvent(std::int64_t value) { return value; }
inline EventValue ValueOfEvent(float value) { return value; }
inline EventValue ValueOfEvent(double value) { return value; }

// An event of the catalogue: its name and those of its parameters. Whoever calls it with their values reports it.
template <class... Values>
class EventOf {
public:
    template <class... Names>
    EventOf(EventQueue& queue, const char* name, Names... parameters)
        : _queue(queue), _name(name), _parameters{parameters...} {
        static_assert(sizeof...(Names) == sizeof...(Values), "each value needs a name");
    }
    void operator()(Values... values) const {
        [[maybe_unused]] auto name = _parameters.begin();
        _queue.QueueEvent(_name, {EventParameter{*name++, ValueOfEvent(values)}...});
    }

private:
    EventQueue& _queue;
    const char* _name;
    std::array<const char*, sizeof...(Values)> _parameters;
};

// A part of the catalogue, for a part of the game.
class EventGroup {
public:
    explicit EventGroup(EventQueue& queue) : _queue(queue) {}
    EventGroup(const EventGroup&) = delete;

protected:
    EventQueue& _queue;
};
