#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Object.h"

class GameConfig;
class GameStats;
class Image;
class Label;
class PrefsManager;

// On what covers the way to a new park: where it leads.
class ComingPark : public Component {
public:
    Ref<Object> _view; // hidden when the player is there already
    Ref<Image> _island;
    Ref<Label> _name;

    void Enable() override;

private:
    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const GameStats& gameStats;
        const PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(ComingPark, (), (_view, _island, _name))
