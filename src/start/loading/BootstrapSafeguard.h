#pragma once
#include <boost/describe.hpp>

#include "engine/frame/Task.h"
#include "engine/scene/Component.h"

class SceneList;

// Stands in the scenes that follow: should the loading scene still be there after a second, it goes.
class BootstrapSafeguard : public Component {
public:
    static constexpr double WaitTime = 1; // seconds

    void Enable() override { StartRoutine("unload the loading scene", Watch()); }

    void UnloadScene();

private:
    Task<> Watch() {
        co_await Seconds{WaitTime};
        UnloadScene();
    }
    friend Container;
    struct Needs {
        SceneList& sceneList;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(BootstrapSafeguard, (), ())
