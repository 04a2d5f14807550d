#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/scene/Component.h"

// A section of the shop, or a card in one. Its template lies in a folder below assets/shop/; the feature that brings it
// shows and hides its object as it likes, and a section without cards hides itself.
class ShopItem : public Component {
public:
    double _order = 0;         // among its neighbours, the smallest first
    bool _popsIn = true;       // as the shop opens
    bool _withChests = false;  // only while boxes are sold
    std::string _remoteSwitch; // must be on, or off with a ! before it; mostly none
    Ref<Object> _cards;        // of a section: what holds them
};
BOOST_DESCRIBE_STRUCT(ShopItem, (), (_order, _popsIn, _withChests, _remoteSwitch, _cards))
