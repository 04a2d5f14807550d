#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class CandyShopProgress;
class PrefsManager;
struct LevelStats;

enum class AddVisitorsHiddedKey { CandyShopBoat = 0 };
BOOST_DESCRIBE_ENUM(AddVisitorsHiddedKey, CandyShopBoat)

// More guests from now on, once in each event: on a part of the island that comes later.
class AddVisitorsOnUnlock : public Component {
public:
    int _visitorsAmount = 4;
    AddVisitorsHiddedKey _key = AddVisitorsHiddedKey::CandyShopBoat;

    void Start() override;

private:
    friend Container;
    struct Needs {
        const CandyShopProgress& candyShopProgress;
        LevelStats& levelStats;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(AddVisitorsOnUnlock, (), (_visitorsAmount, _key))
