#pragma once
#include "engine/frame/Task.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"

class IRemoteConfigService;
class OutsideServices;
class Scenes;

// Gets the remote values while the game starts. The loading screen waits for them, but not for long.
class RemoteConfigLoader {
public:
    void Begin();
    bool ServicesReady = false, Fetched = false;
    void ActivateDefaultConfig(); // makes the fetched values count
    Signal<> ConfigLoaded;        // they do

private:
    Task<> StartServices();
    Task<> Fetch();
    Task<> Activate();

    friend Container;
    struct Needs {
        IRemoteConfigService& iRemoteConfigService;
        const OutsideServices& outsideServices;
        Scenes& scenes;
    };
    Given<Needs> _needs;
};
