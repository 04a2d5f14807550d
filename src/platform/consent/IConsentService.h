#pragma once
#include <string>

#include "engine/frame/Task.h"

// Asks players for their consent, where a law on privacy such as the GDPR wants that. Both give what went wrong, or
// nothing.
class IConsentService {
public:
    virtual ~IConsentService() = default;
    virtual Task<std::string> Update() = 0;             // finds out whether there is anything to ask
    virtual Task<std::string> ShowFormIfRequired() = 0; // over once the player has answered
};
