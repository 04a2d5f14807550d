#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// Covers everything while the store is asked.
class IAPBlockerPopup : public Component {
public:
    void Show() const;
    void Hide() const;
};
BOOST_DESCRIBE_STRUCT(IAPBlockerPopup, (), ())
