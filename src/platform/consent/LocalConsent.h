#pragma once
#include "platform/OutsideServices.h"
#include "platform/consent/IConsentService.h"

// Nobody has to be asked here.
class LocalConsent : public IConsentService {
public:
    explicit LocalConsent(const OutsideServices& services) : _services(services) {}

    Task<std::string> Update() override {
        const ServiceAnswer answer = co_await _services.Call("consent");
        co_return answer == ServiceAnswer::Failed ? "the service failed" : "";
    }
    Task<std::string> ShowFormIfRequired() override { co_return ""; }

private:
    const OutsideServices& _services;
};
