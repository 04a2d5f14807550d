/*
 * Keeps a behaviour for each named outside service and acts it out when called. Set reads it from
 * words, Of looks it up, and Call waits as it demands before answering. An unknown name throws.
 */
#include "platform/OutsideServices.h"

#include <sstream>
#include <stdexcept>

void OutsideServices::Set(const std::string& service, const std::string& state) {
    const auto known = _services.find(service);
    if (known == _services.end()) throw std::invalid_argument("no outside service '" + service + "'");

    std::istringstream words(state);
    std::string word;
    words >> word;
    // Begins with the defaults, so nothing of the former state stays: "fail" after "late 3" has no
    // delay.
    Behaviour behaviour;
    if (word == "fail")
        behaviour.answer = ServiceAnswer::Failed;
    else if (word == "empty")
        behaviour.answer = ServiceAnswer::Empty;
    else if (word == "silent")
        behaviour.isSilent = true;
    else if (word == "defer")
        behaviour.isDeferring = true;
    else if (word == "late" ? !(words >> behaviour.delay) : word != "ready")
        throw std::invalid_argument("a service is ready, late SECONDS, fail, silent, defer or empty, not '" + state +
                                    "'");
    // A state that isn't understood has thrown by now, and the old behaviour stays.
    known->second = behaviour;
}

const OutsideServices::Behaviour& OutsideServices::Of(const std::string& service) const {
    const auto known = _services.find(service);
    if (known == _services.end()) throw std::invalid_argument("no outside service '" + service + "'");
    return known->second;
}

Task<ServiceAnswer> OutsideServices::Call(std::string service) const {
    // A copy, so that a Set during the wait doesn't change a call under way.
    const Behaviour behaviour = Of(service);
    if (behaviour.isSilent) co_await Until{[] { return false; }};
    co_await UnscaledSeconds{behaviour.delay};
    co_return behaviour.answer;
}
