#pragma once
#include <map>
#include <string>

#include "engine/frame/Task.h"

enum class ServiceAnswer { Good, Failed, Empty };

// How the services outside the game behave: consent, ads, analytics, remote, attribution, store, cloud, network and
// browser. Their local versions ask here, so that a script can try the game with slow, failing and silent ones.
class OutsideServices {
public:
    struct Behaviour {
        ServiceAnswer answer = ServiceAnswer::Good;
        bool isSilent = false;    // never answers
        bool isDeferring = false; // what is bought waits for somebody's approval, until the store is ready again
        double delay = 0;         // seconds until it answers
    };

    // "ready", "late 3" (seconds), "fail", "silent", "defer", or "empty": it has nothing to offer.
    void Set(const std::string& service, const std::string& state);
    const Behaviour& Of(const std::string& service) const;
    bool IsThere(const std::string& service) const {
        return Of(service).answer == ServiceAnswer::Good && !Of(service).isSilent;
    }
    bool IsOnline() const { return IsThere("network"); }

    // What the service answers to a call made now. Gives up the step, as every call to the outside does.
    Task<ServiceAnswer> Call(std::string service) const;

private:
    std::map<std::string, Behaviour> _services{{"consent", {}}, {"ads", {}},         {"analytics", {}},
                                               {"remote", {}},  {"attribution", {}}, {"store", {}},
                                               {"cloud", {}},   {"network", {}},     {"browser", {}}};
};
