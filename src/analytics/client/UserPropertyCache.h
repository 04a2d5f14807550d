#pragma once
#include <string_view>

#include "analytics/events/EventParameter.h"

// What is known of the player now, in the order in which it became known; the number of the session is the first.
class UserPropertyCache {
public:
    UserPropertyCache() { SetSessionNumber(0); }

    void Set(std::string_view name, EventValue value);
    void SetSessionNumber(int number) { Set("ga_session_number", number); }
    const EventParameters& List() const { return _list; }

private:
    EventParameters _list;
};
