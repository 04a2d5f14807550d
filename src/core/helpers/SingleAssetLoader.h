#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Templates;

// Has a copy of a template below it, which is read only then and can be forgotten again. The template stands in a
// folder of its own, from which nobody else has anything.
class SingleAssetLoader : public Component {
public:
    std::string _asset;            // "levels/first/Park"
    bool _unloadOnDisable = false; // else only when it is destroyed; the copy stays

    void Start() override;
    void Disable() override;
    void OnDestroy() override;

private:
    void Release();

    friend Container;
    struct Needs {
        Templates& templates;
    };
    Given<Needs> _needs;
    bool _isLoaded = false;
};
BOOST_DESCRIBE_STRUCT(SingleAssetLoader, (), (_asset, _unloadOnDisable))
