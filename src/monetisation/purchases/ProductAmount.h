#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class Label;

// Tells how much the product of the ShopIAPButton beside it gives, from the catalogue.
class ProductAmount : public Component {
public:
    Ref<Label> _amount;

    void Enable() override;
};
BOOST_DESCRIBE_STRUCT(ProductAmount, (), (_amount))
