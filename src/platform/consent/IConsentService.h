#pragma once
#include <string>

#include "engine/frame/Task.h"

// Asks players what may be done with their data, where a law wants that. Both give what went wrong, or nothing.
class IConsentService {
public:
    virtual ~IConsentService() = default;
    virtual Task<std::string> Update() = 0;             // finds out whether there is anything to ask
    virtual Task<std::string> ShowFormIfRequired() = 0; // over once the player has answered
};
