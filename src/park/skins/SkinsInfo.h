#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"

class StationSkin;

// The looks of a building, or of a part of it, of which one shows. The building's skin controller says which.
class SkinsInfo : public Component {
public:
    std::vector<Ref<StationSkin>> _skins;

    void SetSkin(int index, bool immediate); // one that it doesn't have changes nothing
};
BOOST_DESCRIBE_STRUCT(SkinsInfo, (), (_skins))
