#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class BossFight;
class Label;
class MetaInventory;

// Beside the Big Fish whom a run leads to, as long as all ideas together can't convince him: their power, and what he
// wants.
class WantedPower : public Component {
public:
    Ref<Object> _sign;
    Ref<Label> _text;

    void Enable() override;
    void Disable() override { _enabled.Clear(); }

private:
    void Show() const;

    friend Container;
    struct Needs {
        const BossFight& bossFight;
        const MetaInventory& metaInventory;
    };
    Given<Needs> _needs;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(WantedPower, (), (_sign, _text))
