#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "rewards/boxes/LootBoxType.h"

class LootBoxUIMediator;

// Makes the button beside it tell what can be in a box.
class LootBoxInfoButton : public Component {
public:
    LootBoxType _type = LootBoxType::small;
    void Wake() override;

private:
    friend Container;
    struct Needs {
        const LootBoxUIMediator& lootBoxUIMediator;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LootBoxInfoButton, (), (_type))
